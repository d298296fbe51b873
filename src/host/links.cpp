/*
 * Looks up web addresses and hands them to the player's browser. The two base addresses come from
 * links.json once, in the constructor; video() reads the list of videos anew at each call and
 * swaps the placeholder host for the configured one. Whatever is missing comes out as an empty
 * string, which open() turns down.
 */
#include "host/links.h"

#include <glib.h>

#include <fstream>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>

#include "stage/report.h"

namespace host {

static const std::string placeholder = "https://video.example";  // stands in the list until a host is set

static std::string setting(const std::string& folder, const char* name) {
  std::ifstream file(folder + "/links.json");
  const auto settings = nlohmann::json::parse(file, nullptr, false);
  if (settings.is_object() && settings.contains(name) && settings[name].is_string()) return settings[name];
  // Reached too when the file is missing or is no JSON; an empty string in the file counts as set
  // and isn't reported.
  stage::report(folder + "/links.json", std::string("expected an address for `") + name + "`, or \"\"");
  return "";
}

Links::Links(std::string where)
    : folder(std::move(where)), videos(setting(folder, "videos")), portal(setting(folder, "portal")) {}

// An entry reads "0,https://...", perhaps with blanks around the address.
static std::string addressIn(const std::string& entry) {
  const auto comma = entry.find(',');
  if (comma == entry.npos) return "";
  const auto first = entry.find_first_not_of(" \t\r\n", comma + 1), last = entry.find_last_not_of(" \t\r\n");
  return first == entry.npos ? "" : entry.substr(first, last - first + 1);
}

// The list goes by fifties: the ways through levels 1 to 50, then their puzzles, then the same of the next fifty.
static int idOf(int level, Links::Part part) { return level + (level - 1) / 50 * 50 + (part == Links::puzzle ? 50 : 0); }

std::string Links::video(int level, Part part) const {
  const std::string file = folder + "/puzzlelink.xml";
  pugi::xml_document list;
  if (const auto read = list.load_file(file.c_str()); !read) stage::report(file, read.description());
  // Level 51 is entry 101 and its puzzle 151; for level 50 they are 50 and 100. No such entry
  // gives empty text, and so no address.
  const auto entry = list.child("NEWS").find_child_by_attribute("Release", "id", std::to_string(idOf(level, part)).c_str());
  const std::string address = addressIn(entry.text().get());
  if (!address.starts_with(placeholder)) return address;
  return videos.empty() ? "" : videos + address.substr(placeholder.size());
}

std::string Links::page(const std::string& path) const { return portal.empty() ? "" : portal + path; }

static bool isSafe(const std::string& address) {
  static const std::string host = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-.:",
                           rest = host + "/?#_~!&()*+,;=%@";
  const size_t start = address.starts_with("https://") ? 8 : address.starts_with("http://") ? 7 : address.size();
  // Without either scheme `start` is the address's size, so `start < end` fails; so it does for an
  // address with no host.
  const size_t end = std::min(address.find_first_of("/?#", start), address.size());
  return start < end && address.find_first_not_of(host, start) >= end && address.find_first_not_of(rest, end) == address.npos;
}

bool Links::open(const std::string& address) {
  // GLib splits this line into words itself, without a shell, so the address must hold no blanks
  // or quotes. The answer tells whether xdg-open was started, not whether a page opened.
  if (isSafe(address)) return g_spawn_command_line_async(("xdg-open " + address).c_str(), nullptr);
  stage::report("link", "not a web address");
  return false;
}

}  // namespace host
