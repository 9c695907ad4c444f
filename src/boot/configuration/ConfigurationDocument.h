// Builds the whole configuration as one JSON document: the shipped sections, with changes applied
// on top. The game and its service both use these functions.
#pragma once
#include "foundation/records/json.h"

#include <expected>

namespace ConfigurationDocument {
// Reads the configuration from a folder with built content.
std::expected<Json, std::string> ReadShipped(const std::string& content);
std::string DigestOfShipped(const std::string& content);

// Applies one document on top of another. Objects are merged. All other values are replaced by
// those of the document on top.
Json Merge(Json below, const Json& above);

// Returns a document that only contains these members of one section. The error is a sentence that
// explains what is wrong.
std::expected<Json, std::string> Change(std::string_view section, std::string_view members);
}  // namespace ConfigurationDocument
