// Fills numbered places in a text: Format("{0} of {1}", 3, 5). A place may ask for a minimum number
// of digits: "{0:D2}" writes 07, "{0:X2}" the same in hexadecimal; "{0:F2}" writes 0.70.
#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

// A value to fill in. It refers to texts, so don't keep it for longer than the call.
class FormatArgument {
public:
    FormatArgument(bool truth) : kind_(Boolean), integer_(truth) {}
    FormatArgument(std::signed_integral auto whole) : kind_(Integer), integer_(whole) {}
    FormatArgument(std::unsigned_integral auto whole)
        : kind_(Unsigned), integer_(std::int64_t(whole)) {}
    FormatArgument(float number) : kind_(ShortNumber), number_(number) {}
    FormatArgument(double number) : kind_(Number), number_(number) {}
    FormatArgument(std::string_view text) : kind_(Text), text_(text) {}
    FormatArgument(const std::string& text) : kind_(Text), text_(text) {}
    FormatArgument(const char* text) : kind_(Text), text_(text ? text : "") {}

    // "form" is the part of a place after its colon, such as "D2".
    void AppendTo(std::string& out, std::string_view form = {}) const;

private:
    enum Kind : std::uint8_t { Boolean, Integer, Unsigned, ShortNumber, Number, Text } kind_;
    union {
        std::int64_t integer_;
        double number_;
        std::string_view text_;
    };
};

// Never throws, because translators write patterns too: a place without an argument stays as it is.
// "{{" and "}}" are braces.
std::string FormatAll(std::string_view pattern, std::initializer_list<FormatArgument> arguments);

template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
    return FormatAll(pattern, {FormatArgument(arguments)...});
}
