// The game's settings as one document, a table of sections: as it ships, and with what others lay
// over it. The game and its service make it in the same way.
#pragma once
#include "foundation/records/json.h"

#include <expected>

namespace ConfigurationDocument {
// Out of a folder with built content.
std::expected<Json, std::string> Shipped(const std::string& content);
std::string DigestOfShipped(const std::string& content);

// Tables are joined; of all else the upper one counts.
Json Covered(Json below, const Json& above);

// Members for one section, as a document that has nothing else. The error is a sentence that says
// what nobody knows, or what can't be so.
std::expected<Json, std::string> Change(std::string_view section, std::string_view members);
}  // namespace ConfigurationDocument
