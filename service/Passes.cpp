#include "Passes.h"

#include "foundation/files/hash.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/json_text.h"
#include "foundation/text/base64.h"
#include "foundation/text/strings.h"

#include <algorithm>

namespace {
std::string SignToken(std::string_view secret, std::string_view text) {
    return ToBase64Url(ComputeHmac(HashKind::Sha256, secret, text));
}

Json ClaimsIn(std::string_view part) {
    const std::string text = FromBase64Url(part).value_or("");
    const auto claims = JsonText::Parse(text);
    return claims ? claims->Top().Tree() : Json();
}

std::string EncodeClaims(const Row& consent, std::int64_t issued) {
    const std::string &id = consent[0].Text(), &holder = consent[1].Text(),
                      &name = consent[2].Text();
    const std::size_t blank = std::min(name.find(' '), name.size());
    Json claims = Json::Table({{"iss", Passes::issuer},
                               {"aud", consent[3].Text()},
                               {"sub", holder},
                               {"sid", id},
                               {"name", name},
                               {"given_name", name.substr(0, blank)},
                               {"family_name", std::string(Trim(name.substr(blank)))},
                               {"picture", std::string(Passes::issuer) + "/face/" + holder},
                               {"iat", issued},
                               {"exp", issued + Passes::tokenLifetimeSeconds}});
    if (!consent[4].Text().empty()) claims.Set("nonce", consent[4].Text());
    return ToBase64Url(R"({"alg":"HS256","typ":"JWT"})") + "." +
           ToBase64Url(JsonSerializer::Encode(claims));
}
}  // namespace

std::string Passes::TokenFor(Database& data, const std::string& consent, std::int64_t now) {
    const Row known = data.Query(
                              "SELECT consents.id, holders.id, name, client, nonce, secret, issued "
                              "FROM consents JOIN holders ON holder = holders.id "
                              "WHERE consents.id = ?",
                              consent)
                          .at(0);
    std::int64_t issued = known[6].Integer();
    if (now < issued || now - issued >= tokenLifetimeSeconds / 2) {
        issued = now;
        data.Execute("UPDATE consents SET issued = ? WHERE id = ?", now, consent);
    }
    const std::string text = EncodeClaims(known, issued);
    return text + "." + SignToken(known[5].Text(), text);
}

std::optional<Passes::Holder> Passes::HolderOf(Database& data, std::string_view token,
                                               std::int64_t now) {
    // Some kinds of accounts pass the token on in Base64.
    const auto unwrapped = token.contains('.') ? std::nullopt : FromBase64(token);
    if (unwrapped) token = *unwrapped;
    const auto parts = Split(token, '.');
    if (parts.size() != 3) return {};
    const Json claims = ClaimsIn(parts[1]);
    const Json *const consent = claims.Find("sid"), *const end = claims.Find("exp");
    if (!consent || !end || end->Integer() <= now) return {};
    const auto known = data.Query(
        "SELECT secret, holders.id, name FROM consents "
        "JOIN holders ON holder = holders.id WHERE consents.id = ?",
        consent->Text());
    const std::string_view text = token.substr(0, token.size() - parts[2].size() - 1);
    if (known.empty() || SignToken(known[0][0].Text(), text) != parts[2]) return {};
    return Holder{known[0][1].Text(), known[0][2].Text()};
}

void Passes::Delete(Database& data, const std::string& holder) {
    data.Execute("DELETE FROM consents WHERE holder = ?", holder);
    data.Execute("DELETE FROM holders WHERE id = ?", holder);
}
