/*
 * Reads claims from a token's middle part, decoding it anew on each call.
 */
#include "IdToken.h"

#include "foundation/records/json_text.h"
#include "foundation/text/base64.h"
#include "foundation/text/strings.h"

Json IdToken::ToHashtable() const {
    const auto parts = Split(Value, '.');
    // "a.b.c" passes, "a.b" doesn't.
    if (parts.size() != 3) return {};
    const std::string text = FromBase64Url(parts[1]).value_or("");
    const auto claims = JsonText::Parse(text);
    // Valid JSON that isn't an object, such as [1], counts as unreadable too.
    return claims && claims->Top().Is() == JsonText::Node::Table ? claims->Top().Tree() : Json();
}

std::int64_t IdToken::Expiry() const {
    const Json claims = ToHashtable();
    const Json* const end = claims.Find("exp");
    // A token without this claim gives 0.
    return end ? end->Integer() : 0;
}

std::string IdToken::Claim(std::string_view name) const {
    const Json claims = ToHashtable();
    const Json* const found = claims.Find(name);
    return found ? found->Text() : "";
}
