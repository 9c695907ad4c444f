/*
 * Parses a text whose root must be an array, because Size counts its elements.
 */
#include <rapidjson/document.h>
#include <string>

std::size_t ReadWithRapidJson(const std::string& text) {
    rapidjson::Document document;
    document.Parse(text.data(), text.size());
    return document.Size();
}
