#include "BrowserBridge.h"

#include "IdToken.h"
#include "SigninBrowser.h"
#include "engine/web/game_service.h"
#include "engine/web/web_form.h"
#include "foundation/files/hash.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/base64.h"
#include "foundation/text/links.h"
#include "ui/languages/L.h"
#include "ui/languages/LanguageCode.h"

#include <algorithm>

namespace {
using enum AuthorizationErrorCode;
constexpr int answerTimeoutSeconds = 10;

std::string MakeSecret() { return ToBase64Url(RandomBytes(32)); }

struct NamedError {
    std::string_view name;
    AuthorizationErrorCode code;
};

template <std::size_t count>
AuthorizationErrorCode FindErrorCode(const NamedError (&known)[count], std::string_view name,
                                     AuthorizationErrorCode otherwise) {
    const auto* const found = std::ranges::find(known, name, &NamedError::name);
    return found == std::end(known) ? otherwise : found->code;
}

constexpr NamedError authorizationErrors[] = {
    {"invalid_request", AUTHORIZATION_INVALID_REQUEST},
    {"unauthorized_client", AUTHORIZATION_UNAUTHORIZED_CLIENT},
    {"access_denied", AUTHORIZATION_ACCESS_DENIED},
    {"unsupported_response_type", AUTHORIZATION_UNSUPPORTED_RESPONSE_TYPE},
    {"invalid_scope", AUTHORIZATION_INVALID_SCOPE},
    {"server_error", AUTHORIZATION_SERVER_ERROR},
    {"temporarily_unavailable", AUTHORIZATION_TEMPORARILY_UNAVAILABLE}};
constexpr NamedError tokenErrors[] = {{"invalid_request", TOKEN_INVALID_REQUEST},
                                      {"invalid_client", TOKEN_INVALID_CLIENT},
                                      {"invalid_grant", TOKEN_INVALID_GRANT},
                                      {"unauthorized_client", TOKEN_UNAUTHORIZED_CLIENT},
                                      {"unsupported_grant_type", TOKEN_UNSUPPORTED_GRANT_TYPE},
                                      {"invalid_scope", TOKEN_INVALID_SCOPE}};

// The members are named as in the issuer's answer.
struct TokenAnswer {
    OAuth::Text token_type, access_token, id_token, refresh_token, scope, error, error_description;

    void Members(MemberList& m) {
        m("token_type", token_type);
        m("access_token", access_token);
        m("id_token", id_token);
        m("refresh_token", refresh_token);
        m("scope", scope);
        m("error", error);
        m("error_description", error_description);
    }
};

Routine Fetch(WebCall call, EnumeratorResult<WebAnswer> answer) {
    call.timeout = answerTimeoutSeconds;
    const WebRequest request(std::move(call));
    while (!request.IsDone()) co_yield NextStep;
    answer.value = request.Answer();
}
}  // namespace

// ---------------------------------------------------------------- finding the issuer
void BrowserBridge::InitializeSDK(std::string openIdUrl, std::string clientId,
                                  std::string redirectId, std::string scope, Callback callback) {
    issuer_ = std::move(openIdUrl);
    clientId_ = std::move(clientId);
    // Only the path after the scheme is used, because the browser returns to a port on this
    // machine.
    redirectPath_ = redirectId.substr(std::min(redirectId.find(":/") + 1, redirectId.size()));
    scope_ = std::move(scope);
    discoveryCallbacks_.push_back(std::move(callback));
    if (discovery_.IsTerminated()) discovery_.Start(Discover());
}

Routine BrowserBridge::Discover() {
    co_yield OnExit([this] {
        for (const Callback& callback : std::exchange(discoveryCallbacks_, {})) callback();
    });
    const EnumeratorResult<WebAnswer> answer;
    co_yield Fetch({.url = issuer_ + "/.well-known/openid-configuration"}, answer);
    if (!answer.value.IsSuccess()) co_return;
    const auto document = JsonSerializer::Decode<OAuth::DiscoveryDoc>(answer.value.body);
    if (!document || document->Issuer != issuer_ || !document->AuthorizationEndpoint ||
        !document->TokenEndpoint)
        co_return;
    issuerConfig_ =
        OAuth::Config{document->AuthorizationEndpoint, document->TokenEndpoint, *document};
    if (state_) state_->DiscoveryConfig = issuerConfig_;
}

// ---------------------------------------------------------------- the player signs in
void BrowserBridge::PerformAuthentication(Callback callback) {
    operation_.Start(Authenticate(std::move(callback)));
}

// Discards the state of any earlier sign-in.
Routine BrowserBridge::Authenticate(Callback callback) {
    co_yield OnExit([this, callback = std::move(callback)] {
        if (listener_) listener_->Expect("");
        callback();
    });
    state_ = AuthenticationState{.DiscoveryConfig = issuerConfig_};
    if (!listener_) listener_ = std::make_unique<RedirectListener>(redirectPath_);
    if (listener_->Address().empty())
        co_return Fail(GENERAL_PROGRAM_CANCELED_AUTH_FLOW, "No port is free for the answer");
    const OAuth::Request request = NewRequest(listener_->Address());
    listener_->Expect(*request.State);
    if (!CanPageBeShown()) co_return Fail(GENERAL_NETWORK_ERROR, "The service can't be reached");
    const auto visit = openPage_(MakeUrl(request));
    if (!visit)
        co_return Fail(GENERAL_PROGRAM_CANCELED_AUTH_FLOW, "There is no browser to sign in with");
    co_yield WaitForRedirect(visit);
    const auto answer = listener_->GetAnswer();
    answer ? HandleRedirect(request, *answer)
           : Fail(GENERAL_USER_CANCELED_AUTH_FLOW,
                  "The player cancelled, closed the page or didn't answer in time");
}

// Waits for the answer, or until there can't be one any more.
Routine BrowserBridge::WaitForRedirect(std::shared_ptr<const BrowserSignin> visit) const {
    const double latest = WebTime() + playerTimeoutSeconds;
    double latestForPage = latest;
    while (!listener_->GetAnswer() && !visit->isCancelled && CanPageBeShown() &&
           WebTime() < std::min(latest, latestForPage)) {
        if (listener_->HasOpenPage()) latestForPage = WebTime() + reloadTimeoutSeconds;
        co_yield NextStep;
    }
}

bool BrowserBridge::CanPageBeShown() const {
    return issuerConfig_ &&
           (gameService.isReachable ||
            !GameService::IsServiceUrl(issuerConfig_->AuthorizationEndpoint.value_or("")));
}

OAuth::Request BrowserBridge::NewRequest(std::string redirectUri) const {
    const std::string verifier = MakeSecret();
    return {.Configuration = issuerConfig_,
            .ClientId = clientId_,
            .ResponseType = "code",
            .RedirectUri = std::move(redirectUri),
            .Scope = scope_,
            .State = MakeSecret(),
            .Nonce = MakeSecret(),
            .CodeVerifier = verifier,
            .CodeVerifierChallenge = ToBase64Url(ComputeHash(HashKind::Sha256, verifier)),
            .CodeVerifierChallengeMethod = "S256"};
}

std::string BrowserBridge::MakeUrl(const OAuth::Request& request) const {
    const OAuth::Text language = std::string(NameOf(L::CurrentLanguageCode()));
    const std::pair<const char*, const OAuth::Text&> fields[] = {
        {"client_id", request.ClientId},
        {"response_type", request.ResponseType},
        {"redirect_uri", request.RedirectUri},
        {"scope", request.Scope},
        {"state", request.State},
        {"nonce", request.Nonce},
        {"code_challenge", request.CodeVerifierChallenge},
        {"code_challenge_method", request.CodeVerifierChallengeMethod},
        {"ui_locales", language}};
    std::string address = issuerConfig_->AuthorizationEndpoint.value_or("");
    char sign = '?';
    for (const auto& [name, value] : fields)
        address.append(1, std::exchange(sign, '&'))
            .append(name)
            .append("=")
            .append(UrlEncode(*value));
    return address;
}

void BrowserBridge::HandleRedirect(const OAuth::Request& request,
                                   const RedirectListener::Answer& answer) {
    if (!answer.error.empty())
        return Fail(FindErrorCode(authorizationErrors, answer.error, AUTHORIZATION_OTHER),
                    answer.error);
    state_->AuthorizationResponse = OAuth::LastAuthorizationResponse{
        .Request = request, .State = request.State, .Code = answer.code, .Scope = request.Scope};
}

// ---------------------------------------------------------------- tokens
void BrowserBridge::PerformTokenExchange(Callback callback) {
    operation_.Start(ExchangeCode(std::move(callback)));
}

Routine BrowserBridge::ExchangeCode(Callback callback) {
    co_yield OnExit(std::move(callback));
    if (!state_ || !state_->AuthorizationResponse || !state_->AuthorizationResponse->Request)
        co_return Fail(TOKEN_INVALID_REQUEST, "Nobody has signed in");
    const OAuth::LastAuthorizationResponse response = *state_->AuthorizationResponse;
    const OAuth::Request& request = *response.Request;
    WebForm form;
    form.AddField("grant_type", "authorization_code");
    form.AddField("code", response.Code.value_or(""));
    form.AddField("redirect_uri", request.RedirectUri.value_or(""));
    form.AddField("client_id", clientId_);
    form.AddField("code_verifier", request.CodeVerifier.value_or(""));
    co_yield RequestTokens(std::move(form), request.Nonce.value_or(""));
}

void BrowserBridge::PerformTokenRefresh(Callback callback) {
    operation_.Start(Refresh(std::move(callback)));
}

Routine BrowserBridge::Refresh(Callback callback) {
    co_yield OnExit(std::move(callback));
    if (!state_ || !state_->RefreshToken)
        co_return Fail(TOKEN_INVALID_REQUEST, "There is nothing to refresh");
    WebForm form;
    form.AddField("grant_type", "refresh_token");
    form.AddField("refresh_token", *state_->RefreshToken);
    form.AddField("client_id", clientId_);
    co_yield RequestTokens(std::move(form), "");
}

Routine BrowserBridge::RequestTokens(WebForm form, std::string nonce) {
    const EnumeratorResult<WebAnswer> answer;
    co_yield Fetch(form.To(issuerConfig_ ? issuerConfig_->TokenEndpoint.value_or("") : ""), answer);
    if (state_) HandleTokens(answer, nonce);  // else the player has signed out in the meantime
}

// After a failure the old tokens are kept, because they may still be valid.
void BrowserBridge::HandleTokens(const WebAnswer& answer, const std::string& nonce) {
    if (answer.status == 0) return Fail(GENERAL_NETWORK_ERROR, "network_error", answer.error);
    if (answer.status >= 500) return Fail(GENERAL_SERVER_ERROR, "server_error");
    const auto given = JsonSerializer::Decode<TokenAnswer>(answer.body);
    if (!given) return Fail(GENERAL_JSON_DESERIALIZATION_ERROR, "broken_answer", given.error());
    if (given->error)
        return Fail(FindErrorCode(tokenErrors, *given->error, TOKEN_OTHER), *given->error,
                    given->error_description.value_or(""));
    if (!answer.IsSuccess() || !given->id_token)
        return Fail(GENERAL_TOKEN_RESPONSE_CONSTRUCTION_ERROR, "no_token");
    if (!IsIssuedForGame(*given->id_token, nonce))
        return Fail(GENERAL_ID_TOKEN_VALIDATION_ERROR, "foreign_token");
    if (given->refresh_token) state_->RefreshToken = given->refresh_token;
    state_->Scope = given->scope;
    state_->AuthorizationException.reset();
    state_->TokenResponse =
        OAuth::MLastTokenResponse{.TokenType = given->token_type,
                                  .AccessToken = given->access_token,
                                  .ExpiresAt = IdToken{*given->id_token}.Expiry(),
                                  .IdToken = given->id_token,
                                  .RefreshToken = state_->RefreshToken,
                                  .Scope = given->scope};
}

bool BrowserBridge::IsIssuedForGame(const std::string& idToken, const std::string& nonce) const {
    const IdToken token{idToken};
    return token.Claim("iss") == issuer_ && token.Claim("aud") == clientId_ &&
           !token.Claim("sub").empty() && (nonce.empty() || token.Claim("nonce") == nonce);
}

void BrowserBridge::Fail(AuthorizationErrorCode code, std::string error, std::string description) {
    if (!state_) return;
    state_->AuthorizationException =
        OAuth::MAuthorizationException{.Type = int(code) / 1000,
                                       .Code = int(code),
                                       .Error = std::move(error),
                                       .ErrorDescription = std::move(description)};
}

// ---------------------------------------------------------------- results
std::optional<std::string> BrowserBridge::GetAuthorizationObject() const {
    if (!state_) return {};
    return JsonSerializer::Encode(*state_);
}

void BrowserBridge::SetAuthorizationObject(const std::optional<std::string>& json) {
    state_.reset();
    if (!json) return;
    if (auto state = JsonSerializer::Decode<AuthenticationState>(*json)) state_ = std::move(*state);
}

std::optional<std::string> BrowserBridge::GetUserInformation() const {
    if (!state_ || !state_->AuthorizationResponse) return {};
    UserInformation user;  // stays empty until there are tokens
    if (state_->TokenResponse) {
        const IdToken token{state_->TokenResponse->IdToken.value_or("")};
        user = {.Email = token.Claim("email"),
                .Subject = token.Claim("sub"),
                .IdToken = token.Value,
                .Name = token.Claim("name"),
                .GivenName = token.Claim("given_name"),
                .FamilyName = token.Claim("family_name")};
    }
    return JsonSerializer::Encode(user);
}
