#include "normalized_names.h"

#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"

#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

std::string NormalizeName(std::string_view name) {
    UErrorCode error = U_ZERO_ERROR;
    const icu::Normalizer2* const folding = icu::Normalizer2::getNFKCCasefoldInstance(error);
    if (U_FAILURE(error)) return std::string(name);
    std::string read;
    folding->normalize(icu::UnicodeString::fromUTF8(name), error).toUTF8String(read);
    return Joined(SplitWords(read), " ");
}

int ReadingLength(std::string_view name) {
    int length = 0;
    while (!name.empty()) {
        const auto letter = UChar32(TakeLetter(name));
        const int width = u_getIntPropertyValue(letter, UCHAR_EAST_ASIAN_WIDTH);
        length += u_isalpha(letter) && width == U_EA_WIDE ? 2 : 1;
    }
    return length;
}

bool HasLetterOrDigit(std::string_view text) {
    while (!text.empty())
        if (u_isalnum(UChar32(TakeLetter(text)))) return true;
    return false;
}
