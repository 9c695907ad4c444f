/*
 * Orders names by Unicode's root collation, whatever the user's language. If ICU can't create the
 * collator, it compares bytes instead, so "B" then comes before "a".
 */
#include "CompareNames.h"

#include <memory>
#include <unicode/coll.h>
#include <unicode/stringpiece.h>

int CompareNames(std::string_view a, std::string_view b) {
    static UErrorCode error = U_ZERO_ERROR;
    static const std::unique_ptr<icu::Collator> order(
        icu::Collator::createInstance(icu::Locale::getRoot(), error));
    UErrorCode broken = U_ZERO_ERROR;
    return order ? order->compareUTF8({a.data(), int(a.size())}, {b.data(), int(b.size())}, broken)
                 : a.compare(b);
}
