#include "capitals.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

std::string ToUpper(const std::string& text) {
    std::string capitals;
    return icu::UnicodeString::fromUTF8(text)
        .toUpper(icu::Locale::getRoot())
        .toUTF8String(capitals);
}
