// Text constants that can be listed:
//
//   TEXT_CONSTANTS(TeamTypes, OPEN = "open", CLOSED = "closed")
//
// defines TeamTypes::OPEN, and GetConstNamesAndValues<TeamTypes>() returns both. A value must be a
// plain text in quotes.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#define TEXT_CONSTANTS(Name, ...)                                 \
    struct Name {                                                 \
        using Text = const char*;                                 \
        [[maybe_unused]] static constexpr Text __VA_ARGS__;       \
        static constexpr std::string_view written = #__VA_ARGS__; \
    };

struct TextConstant {
    std::string name, value;
};

// Both return the constants in the order in which they are written.
std::vector<TextConstant> ReadConstants(std::string_view written);
std::vector<std::string> ReadNonEmptyValues(std::string_view written);

template <class T> std::vector<TextConstant> GetConstNamesAndValues() {
    return ReadConstants(T::written);
}

template <class T> std::vector<std::string> GetNonEmptyConstStringValues() {
    return ReadNonEmptyValues(T::written);
}
