// The service's side of signing in: a page on which players say who they are, and the tokens that
// their game gets. This is OAuth 2 with PKCE, so only the game that has asked can exchange the code
// for tokens.
#include "cloud/signin/SigninPage.h"
#include "engine/files/roots.h"
#include "engine/text/normalized_names.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/random/guid.h"
#include "foundation/text/base64.h"
#include "foundation/text/format.h"
#include "foundation/text/links.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "foundation/time/date_helper.h"
#include "persistence/store/InstallationSecrets.h"
#include "service/HtmlPage.h"
#include "service/Passes.h"
#include "service/PlayerPages.h"

#include <cstdio>
#include <unistd.h>

namespace {
constexpr std::string_view signInPath = "/signin";
constexpr std::int64_t secondsOfCode = 600;
constexpr int longestPassName = 30;  // letters; as many as the field in signin.html takes

std::string DigestOf(std::string_view secret) {
    return ToHex(ComputeHash(HashKind::Sha256, secret));
}

// ---------------------------------------------------------------- the game's request
// Codes are only sent to programs on this machine.
bool IsLocalRedirectUri(std::string_view address) {
    constexpr std::string_view start = "http://127.0.0.1:", end = "/oauth2redirect";
    if (!address.starts_with(start) || !address.ends_with(end)) return false;
    const std::string_view port =
        address.substr(start.size(), address.size() - start.size() - end.size());
    return !port.empty() && port.size() <= 5 && port.find_first_not_of("0123456789") == port.npos;
}

// Empty if the request is valid.
std::string FindSignInError(const ServiceRequest& asked) {
    if (!IsLocalRedirectUri(asked.Field("redirect_uri")))
        return "The redirect address must be on this machine";
    if (asked.Field("client_id").empty()) return "The client_id is missing";
    if (asked.Field("code_challenge").empty() || asked.Field("code_challenge_method") != "S256")
        return "The request needs a code challenge with the method S256";
    return "";
}

std::string RedirectUriWith(const ServiceRequest& asked, const std::string& answer) {
    return asked.Field("redirect_uri") + "?" + answer + "&state=" + UrlEncode(asked.Field("state"));
}

// ---------------------------------------------------------------- the page
// Other users can see the page's address in the process list, and open it. The system's list of
// connections shows who is at the other end: "0: 0100007F:1F90 0100007F:C350 01 … USER".
bool IsFromSameUser(const ServiceRequest& asked) {
    for (const char* const list : {"/proc/net/tcp", "/proc/net/tcp6"}) {
        const std::string connections = FileSystem::ReadAllText(list).value_or("");
        for (const std::string_view line : Split(connections, '\n')) {
            unsigned from = 0, to = 0, user = 0;
            if (std::sscanf(std::string(line).c_str(), " %*d: %*x:%x %*x:%x %*x %*s %*s %*x %u",
                            &from, &to, &user) == 3 &&
                int(from) == asked.connection->otherPort && int(to) == asked.connection->port)
                return user == geteuid();
        }
    }
    return false;
}

std::string HiddenFields(const ServiceRequest& asked) {
    std::string fields;
    for (const char* const name : {"client_id", "redirect_uri", "state", "nonce", "code_challenge",
                                   "code_challenge_method", "ui_locales"})
        fields += Format("<input type=\"hidden\" name=\"{0}\" value=\"{1}\">", name,
                         EscapeHtml(asked.Field(name)));
    return fields;
}

std::string PassHolderButtons(Database& data) {
    std::string people;
    for (const Row& row : data.Query("SELECT id, name FROM holders ORDER BY seen DESC, name"))
        people += Format(
            "<button name=\"person\" value=\"{0}\"><img src=\"{1}/face/{0}\" alt=\"\">"
            "{2}</button>\n",
            EscapeHtml(row[0].Text()), signInPath, EscapeHtml(row[1].Text()));
    return people;
}

ServiceAnswer ShowSignIn(const ServiceRequest& asked, Database& data, const char* said = "") {
    if (const std::string fault = FindSignInError(asked); !fault.empty()) return {400, fault};
    SigninPage page("signin.html", PageLanguage(asked.Field("ui_locales")));
    page.ShowText(said);
    page.Fill("request", HiddenFields(asked));
    page.Fill("back", EscapeHtml(RedirectUriWith(asked, "error=access_denied")));
    // Filled in last, because names may contain placeholders. The list is empty for other users of
    // this machine.
    page.Fill("people", IsFromSameUser(asked) ? PassHolderButtons(data) : "");
    return {200, page.Html(), "text/html; charset=utf-8"};
}

// A disc with the first letter of the name.
ServiceAnswer DrawFace(const ServiceRequest& asked, Database& data) {
    constexpr const char* colours[] = {"#e5584f", "#2d8f8a", "#7d4a64", "#4aa556", "#c97a1a"};
    const std::string id = asked.path.substr(asked.path.rfind('/') + 1);
    const auto known = data.Query("SELECT name FROM holders WHERE id = ?", id);
    if (known.empty()) return {404, "There is no such face"};
    std::string_view rest = known[0][0].Text();
    const std::string_view name = rest;
    TakeLetter(rest);
    return {200,
            Format("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 96 96\">"
                   "<circle cx=\"48\" cy=\"48\" r=\"48\" fill=\"{0}\"/>"
                   "<text x=\"48\" y=\"66\" font-family=\"sans-serif\" font-weight=\"bold\" "
                   "font-size=\"54\" text-anchor=\"middle\" fill=\"#fffaf0\">{1}</text></svg>",
                   colours[std::uint8_t(ComputeHash(HashKind::Md5, id)[0]) % std::size(colours)],
                   EscapeHtml(name.substr(0, name.size() - rest.size()))),
            "image/svg+xml"};
}

// ---------------------------------------------------------------- the player's choice
// Returns an empty string if nobody has this name. Earlier versions allowed names that read alike;
// if there are several, the one with the same spelling wins, whatever its capitals.
std::string FindHolderByName(Database& data, std::string_view name) {
    const std::string read = NormalizeName(name);
    for (const Row& row :
         data.Query("SELECT id, name, name = ? COLLATE NOCASE AS spelled FROM holders "
                    "ORDER BY spelled DESC, seen DESC",
                    name))
        if (row[2].Integer() || (!read.empty() && NormalizeName(row[1].Text()) == read))
            return row[0].Text();
    return "";
}

// Names keep their id, even after their account was deleted, because other devices still know the
// player by it. The id is made with a secret. Otherwise anybody could compute it from a name, and
// find out whether that player is here. Not set if the secrets can't be read.
std::optional<std::string> ComputeHolderId(const std::string& read,
                                           const std::string& configuration) {
    const auto secrets = InstallationSecrets::Read(configuration);
    if (!secrets) return {};
    return ToHex(ComputeHmac(HashKind::Sha256, secrets->SHARED_GAME_SECRET, "person " + read))
        .substr(0, 32);
}

// Earlier versions gave out different ids, which also stay with their names.
void KeepEarlierIds(Database& data, const std::string& configuration) {
    for (const Row& row : data.Query("SELECT id, name FROM holders ORDER BY seen DESC")) {
        const auto usual = ComputeHolderId(NormalizeName(row[1].Text()), configuration);
        if (usual && usual != row[0].Text())
            data.Execute("INSERT OR IGNORE INTO earlier_ids VALUES (?, ?)", *usual, row[0].Text());
    }
}

std::string IdFor(Database& data, const std::string& read, const std::string& configuration) {
    const auto usual = ComputeHolderId(read, configuration);
    if (!usual) return NewGuid();
    const auto earlier = data.Query("SELECT id FROM earlier_ids WHERE usual = ?", *usual);
    return earlier.empty() ? *usual : earlier[0][0].Text();
}

// Returns the id of the player with this name, and adds the player if there is none. Empty if the
// name isn't valid.
std::string FindOrAddHolder(Database& data, std::string_view name, std::int64_t now,
                            const std::string& configuration) {
    const std::string known = FindHolderByName(data, name), read = NormalizeName(name);
    if (!known.empty()) return known;
    if (!HasLetterOrDigit(read) || CountLetters(name) > longestPassName) return "";
    std::string id = IdFor(data, read, configuration);
    data.Execute("INSERT INTO holders VALUES (?, ?, ?, ?)", id, name, now, now);
    return id;
}

std::string ChosenHolder(const ServiceRequest& asked, Database& data, std::int64_t now,
                         const std::string& configuration) {
    const std::string person = asked.Field("person"), name = asked.Field("name");
    if (person.empty()) return FindOrAddHolder(data, TrimBlanks(name), now, configuration);
    return data.Query("SELECT id FROM holders WHERE id = ?", person).empty() ? "" : person;
}

ServiceAnswer AnswerChoice(const ServiceRequest& asked, Database& data,
                           const std::string& configuration) {
    if (const std::string fault = FindSignInError(asked); !fault.empty()) return {400, fault};
    const std::int64_t now = DateHelper::UnixNow();
    const std::string holder = ChosenHolder(asked, data, now, configuration);
    if (holder.empty()) return ShowSignIn(asked, data, "nobody");
    const std::string code = ToHex(RandomBytes(16));
    data.Execute("DELETE FROM consents WHERE code <> '' AND given < ?", now - secondsOfCode);
    data.Execute("UPDATE holders SET seen = ? WHERE id = ?", now, holder);
    data.Execute(
        "INSERT INTO consents (id, holder, client, nonce, secret, issued, given, code, "
        "challenge, redirect, refresh) VALUES (?, ?, ?, ?, ?, 0, ?, ?, ?, ?, '')",
        NewGuid(), holder, asked.Field("client_id"), asked.Field("nonce"), ToHex(RandomBytes(32)),
        now, DigestOf(code), asked.Field("code_challenge"), asked.Field("redirect_uri"));
    return {303, "", "text/plain", {{"location", RedirectUriWith(asked, "code=" + code)}}};
}

// ---------------------------------------------------------------- tokens
ServiceAnswer RefuseToken(const char* error, const char* why) {
    return {400,
            JsonSerializer::Encode(Json::Table({{"error", error}, {"error_description", why}})),
            "application/json"};
}

ServiceAnswer GiveTokens(Database& data, const std::string& consent, const std::string& refresh,
                         std::int64_t now) {
    const std::string token = Passes::TokenFor(data, consent, now);
    Json answer = Json::Table({{"token_type", "Bearer"},
                               {"access_token", DigestOf(token)},
                               {"expires_in", Passes::tokenLifetimeSeconds},
                               {"id_token", token},
                               {"scope", "openid email profile"}});
    if (!refresh.empty()) answer.Set("refresh_token", refresh);
    return {200, JsonSerializer::Encode(answer), "application/json"};
}

ServiceAnswer ExchangeCode(const ServiceRequest& asked, Database& data, std::int64_t now) {
    const auto known = data.Query(
        "SELECT id, challenge FROM consents WHERE code = ? AND client = ? "
        "AND redirect = ? AND given >= ?",
        DigestOf(asked.Field("code")), asked.Field("client_id"), asked.Field("redirect_uri"),
        now - secondsOfCode);
    const std::string proven =
        ToBase64Url(ComputeHash(HashKind::Sha256, asked.Field("code_verifier")));
    if (known.empty() || known[0][1].Text() != proven)
        return RefuseToken("invalid_grant",
                           "The code is unknown, too old or meant for another game");
    const std::string refresh = ToHex(RandomBytes(32));
    data.Execute("UPDATE consents SET code = '', refresh = ? WHERE id = ?", DigestOf(refresh),
                 known[0][0].Text());
    return GiveTokens(data, known[0][0].Text(), refresh, now);
}

// The refresh token stays the same, so it does no harm if an answer is lost.
ServiceAnswer Refresh(const ServiceRequest& asked, Database& data, std::int64_t now) {
    const auto known =
        data.Query("SELECT id FROM consents WHERE refresh = ? AND client = ? AND code = ''",
                   DigestOf(asked.Field("refresh_token")), asked.Field("client_id"));
    if (known.empty())
        return RefuseToken("invalid_grant", "The player has withdrawn their consent");
    return GiveTokens(data, known[0][0].Text(), "", now);
}

ServiceAnswer AnswerTokenRequest(const ServiceRequest& asked, Database& data) {
    const std::string grant = asked.Field("grant_type");
    if (grant == "authorization_code") return ExchangeCode(asked, data, DateHelper::UnixNow());
    if (grant == "refresh_token") return Refresh(asked, data, DateHelper::UnixNow());
    return RefuseToken("unsupported_grant_type",
                       "The grant type must be authorization_code or refresh_token");
}

// ---------------------------------------------------------------- discovery, and the page
ServiceAnswer AnswerDiscovery(const ServiceRequest&, Database&) {
    const std::string at(Passes::issuer);
    const auto list = [](std::vector<Json> items) { return Json::List(std::move(items)); };
    return {200,
            JsonSerializer::Encode(Json::Table(
                {{"issuer", at},
                 {"authorization_endpoint", at},
                 {"token_endpoint", at + "/token"},
                 {"response_types_supported", list({"code"})},
                 {"subject_types_supported", list({"public"})},
                 {"id_token_signing_alg_values_supported", list({"HS256"})},
                 {"scopes_supported", list({"openid", "email", "profile"})},
                 {"token_endpoint_auth_methods_supported", list({"none"})},
                 {"code_challenge_methods_supported", list({"S256"})},
                 {"grant_types_supported", list({"authorization_code", "refresh_token"})}})),
            "application/json"};
}

void ShowPasses(Page& page, Database& data) {
    page.Title("Harbour Passes");
    const auto holders = data.Query(
        "SELECT name, seen, (SELECT count(*) FROM consents WHERE holder = holders.id AND "
        "code = '') FROM holders ORDER BY seen DESC");
    if (holders.empty())
        return page.Text("None yet. Players get one when they sign in, from the game's settings.");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : holders)
        rows.push_back({row[0].Text(), Ago(row[1].Integer()), row[2].AsText()});
    page.Table({"name", "last signed in", "consents"}, rows);
    for (const Row& row : holders)
        if (row[2].Integer() > 0) page.Action("Withdraw", {row[0].Text()});
}

Outcome Withdraw(const Caller& player, const std::string& name) {
    const int taken = player.data.Execute("DELETE FROM consents WHERE code = '' AND holder = ?",
                                          FindHolderByName(player.data, name));
    if (taken == 0) return std::unexpected(Format("\"{0}\" has given no consent", name));
    return "";
}
}  // namespace

void AddSignIn(Subject& subject) {
    subject.CreateTable("holders", "id TEXT PRIMARY KEY, name TEXT, made INT, seen INT");
    subject.CreateTable(
        "consents",
        "id TEXT PRIMARY KEY, holder TEXT, client TEXT, nonce TEXT, secret TEXT, issued "
        "INT, given INT, code TEXT, challenge TEXT, redirect TEXT, refresh TEXT");
    subject.CreateTable("earlier_ids", "usual TEXT PRIMARY KEY, id TEXT");
    const std::string at(signInPath), configuration = fileRoots.configuration;
    subject.OnServiceStart(
        [configuration](Database& data) { KeepEarlierIds(data, configuration); });
    subject.Get(at + "/.well-known/openid-configuration", AnswerDiscovery);
    subject.Get(at + "/face", DrawFace);
    subject.Get(at, [](const auto& asked, auto& data) { return ShowSignIn(asked, data); });
    subject.Post(at + "/choose", [configuration](const auto& asked, auto& data) {
        return AnswerChoice(asked, data, configuration);
    });
    subject.Post(at + "/token", AnswerTokenRequest);
    subject.ActionForAll(
        "Withdraw", "Withdraws the consent that somebody has given to games by signing in",
        {{"name"}},
        [](const Caller& player, RestOfLine name) { return Withdraw(player, name.text); });
    subject.ShowOnPage(ShowPasses);
}
