#include "as_read.h"

#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"

#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

std::string AsRead(std::string_view name) {
    UErrorCode error = U_ZERO_ERROR;
    const icu::Normalizer2* const folding = icu::Normalizer2::getNFKCCasefoldInstance(error);
    if (U_FAILURE(error)) return std::string(name);
    std::string read;
    folding->normalize(icu::UnicodeString::fromUTF8(name), error).toUTF8String(read);
    return Joined(SplitWords(read), " ");
}

bool HasLetterOrDigit(std::string_view text) {
    while (!text.empty())
        if (u_isalnum(UChar32(TakeLetter(text)))) return true;
    return false;
}
