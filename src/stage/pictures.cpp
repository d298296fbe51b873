#include "stage/pictures.h"
namespace stage {
Box pictureSize(const Picture&) { return {}; }
}
