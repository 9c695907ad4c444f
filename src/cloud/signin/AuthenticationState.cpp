#include "AuthenticationState.h"

void OAuth::DiscoveryDoc::Members(MemberList& m) {
    m("issuer", Issuer);
    m("authorization_endpoint", AuthorizationEndpoint);
    m("device_authorization_endpoint", DeviceAuthorizationEndpoint);
    m("token_endpoint", TokenEndpoint);
    m("userinfo_endpoint", UserinfoEndpoint);
    m("revocation_endpoint", RevocationEndpoint);
    m("jwks_uri", JwksUri);
    m("response_types_supported", ResponseTypesSupported);
    m("subject_types_supported", SubjectTypesSupported);
    m("id_token_signing_alg_values_supported", IdTokenSigningAlgValuesSupported);
    m("scopes_supported", ScopesSupported);
    m("token_endpoint_auth_methods_supported", TokenEndpointAuthMethodsSupported);
    m("claims_supported", ClaimsSupported);
    m("code_challenge_methods_supported", CodeChallengeMethodsSupported);
    m("grant_types_supported", GrantTypesSupported);
}

void OAuth::Configuration::Members(MemberList& m) {
    m("authorizationEndpoint", AuthorizationEndpoint);
    m("tokenEndpoint", TokenEndpoint);
    m("discoveryDoc", DiscoveryDoc);
}

void OAuth::Request::Members(MemberList& m) {
    m("configuration", Configuration);
    m("clientId", ClientId);
    m("responseType", ResponseType);
    m("redirectUri", RedirectUri);
    m("scope", Scope);
    m("state", State);
    m("nonce", Nonce);
    m("codeVerifier", CodeVerifier);
    m("codeVerifierChallenge", CodeVerifierChallenge);
    m("codeVerifierChallengeMethod", CodeVerifierChallengeMethod);
    m("additionalParameters", AdditionalParameters);
    m("grantType", GrantType);
    m("authorizationCode", AuthorizationCode);
    m("refreshToken", RefreshToken);
}

void OAuth::LastAuthorizationResponse::Members(MemberList& m) {
    m("request", Request);
    m("state", State);
    m("code", Code);
    m("scope", Scope);
    m("additional_parameters", AdditionalParameters);
}

void OAuth::MLastTokenResponse::Members(MemberList& m) {
    m("request", Request);
    m("token_type", TokenType);
    m("access_token", AccessToken);
    m("expires_at", ExpiresAt);
    m("id_token", IdToken);
    m("refresh_token", RefreshToken);
    m("scope", Scope);
    m("additionalParameters", AdditionalParameters);
}

void OAuth::MAuthorizationException::Members(MemberList& m) {
    m("type", Type);
    m("code", Code);
    m("error", Error);
    m("errorDescription", ErrorDescription);
    m("errorUri", ErrorUri);
}

void AuthenticationState::Members(MemberList& m) {
    m("refreshToken", RefreshToken);
    m("scope", Scope);
    m("mAuthorizationException", AuthorizationException);
    m("lastAuthorizationResponse", AuthorizationResponse);
    m("mLastTokenResponse", TokenResponse);
    m("config", DiscoveryConfig);
}

void UserInformation::Members(MemberList& m) {
    m("email", Email);
    m("subject", Subject);
    m("id_token", IdToken);
    m("name", Name);
    m("given_name", GivenName);
    m("family_name", FamilyName);
}
