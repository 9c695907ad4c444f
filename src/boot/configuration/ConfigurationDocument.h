// The configuration as one document, a table of sections: as shipped, and with changes that are
// laid over it. The game and its service both create it with these functions.
#pragma once
#include "foundation/records/json.h"

#include <expected>

namespace ConfigurationDocument {
// Reads the configuration from a folder with built content.
std::expected<Json, std::string> Shipped(const std::string& content);
std::string DigestOfShipped(const std::string& content);

// Lays one document over another. Tables are merged; for everything else, the upper value wins.
Json Covered(Json below, const Json& above);

// A document that only contains these members of one section. The error is a sentence that says
// which name is unknown, or which value is wrong.
std::expected<Json, std::string> Change(std::string_view section, std::string_view members);
}  // namespace ConfigurationDocument
