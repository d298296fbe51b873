/*
 * Plane geometry in doubles: points, upright boxes, and the affine maps that carry a clip's units
 * into those around it. Matrix::of turns a Place into such a map, nested maps are chained with the
 * outer one on the left, and the product is applied to points or boxes; back() leads the other
 * way. Boxes, places and matrices compare exactly, without tolerance.
 */
#pragma once
#include <algorithm>
#include <cmath>
#include <limits>

namespace stage {

struct Point {
  double x = 0, y = 0;
};

struct Box {
  double x = 0, y = 0, w = 0, h = 0;

  bool empty() const { return w <= 0 || h <= 0; }
  Point middle() const { return {x + w / 2, y + h / 2}; }
  // The left and top edges belong to the box, the right and bottom ones do not, so a point on the
  // line between two neighbours is in one of them only.
  bool holds(Point p) const { return p.x >= x && p.y >= y && p.x < x + w && p.y < y + h; }
  bool overlaps(const Box& o) const {
    return !empty() && !o.empty() && x < o.x + o.w && o.x < x + w && y < o.y + o.h && o.y < y + h;
  }
  Box joined(const Box& o) const {
    if (empty()) return o;
    if (o.empty()) return *this;
    double left = std::min(x, o.x), top = std::min(y, o.y);
    return {left, top, std::max(x + w, o.x + o.w) - left, std::max(y + h, o.y + o.h) - top};
  }
  // Boxes that lie apart give a width or height below zero, which empty() catches: 0 to 10 and 15
  // to 20 share a width of -5.
  Box shared(const Box& o) const {
    const double left = std::max(x, o.x), top = std::max(y, o.y);
    return {left, top, std::min(x + w, o.x + o.w) - left, std::min(y + h, o.y + o.h) - top};
  }
  bool operator==(const Box&) const = default;
};

// Where a clip stands within the clip around it. Rotation in degrees, clockwise.
struct Place {
  double x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, alpha = 1;
  bool operator==(const Place&) const = default;
};

// An affine map from a clip's own units to those around it.
struct Matrix {
  double a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

  // Scales first, then turns, then shifts; alpha has no part in it. Without rotation the exact 1
  // and 0 keep b and c at zero.
  static Matrix of(const Place& p) {
    double turn = p.rotation * M_PI / 180, cos = p.rotation ? std::cos(turn) : 1, sin = p.rotation ? std::sin(turn) : 0;
    return {cos * p.scaleX, sin * p.scaleX, -sin * p.scaleY, cos * p.scaleY, p.x, p.y};
  }
  Matrix operator*(const Matrix& in) const {
    return {a * in.a + c * in.b, b * in.a + d * in.b, a * in.c + c * in.d,
            b * in.c + d * in.d, a * in.x + c * in.y + x, b * in.x + d * in.y + y};
  }
  Point operator*(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
  Point back(Point p) const {
    double det = a * d - b * c;
    // A clip squashed to nothing has no way back: the answer is infinitely far away, where no box
    // of finite size holds it.
    if (det == 0) return {std::numeric_limits<double>::infinity(), 0};
    double px = p.x - x, py = p.y - y;
    return {(d * px - c * py) / det, (a * py - b * px) / det};
  }
  // The upright rectangle around a turned one.
  Box operator*(const Box& box) const {
    if (box.empty()) return {};
    Point corners[] = {*this * Point{box.x, box.y}, *this * Point{box.x + box.w, box.y},
                       *this * Point{box.x, box.y + box.h}, *this * Point{box.x + box.w, box.y + box.h}};
    double left = corners[0].x, right = left, top = corners[0].y, bottom = top;
    for (Point p : corners) {
      left = std::min(left, p.x), right = std::max(right, p.x);
      top = std::min(top, p.y), bottom = std::max(bottom, p.y);
    }
    return {left, top, right - left, bottom - top};
  }
  bool operator==(const Matrix&) const = default;
};

}  // namespace stage
