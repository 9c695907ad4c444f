// The state of a sign-in with OpenID Connect, in the format in which it's passed on and stored. It
// contains tokens, so it's never logged, and stored only in encrypted form.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>
#include <vector>

namespace OAuth {
using Text = std::optional<std::string>;
using Texts = std::vector<std::string>;

struct AdditionalParameters {  // the contents aren't kept
    void Members(MemberList&) {}
};

struct DiscoveryDoc {
    Text Issuer, AuthorizationEndpoint, DeviceAuthorizationEndpoint, TokenEndpoint,
        UserinfoEndpoint, RevocationEndpoint, JwksUri;
    Texts ResponseTypesSupported, SubjectTypesSupported, IdTokenSigningAlgValuesSupported,
        ScopesSupported, TokenEndpointAuthMethodsSupported, ClaimsSupported,
        CodeChallengeMethodsSupported, GrantTypesSupported;

    void Members(MemberList& m);
};

struct Configuration {
    Text AuthorizationEndpoint, TokenEndpoint;
    std::optional<OAuth::DiscoveryDoc> DiscoveryDoc;

    void Members(MemberList& m);
};
using Config = Configuration;

struct Request {
    std::optional<OAuth::Configuration> Configuration;
    Text ClientId, ResponseType, RedirectUri, Scope, State, Nonce, CodeVerifier,
        CodeVerifierChallenge, CodeVerifierChallengeMethod;
    std::optional<OAuth::AdditionalParameters> AdditionalParameters;
    Text GrantType, AuthorizationCode, RefreshToken;

    void Members(MemberList& m);
};

struct LastAuthorizationResponse {
    std::optional<OAuth::Request> Request;
    Text State, Code, Scope;
    std::optional<OAuth::AdditionalParameters> AdditionalParameters;

    void Members(MemberList& m);
};

struct MLastTokenResponse {
    std::optional<OAuth::Request> Request;
    Text TokenType, AccessToken;
    std::int64_t ExpiresAt = 0;  // seconds since 1970
    Text IdToken, RefreshToken, Scope;
    std::optional<OAuth::AdditionalParameters> AdditionalParameters;

    void Members(MemberList& m);
};

struct MAuthorizationException {
    int Type = 0;  // Code / 1000
    int Code = 0;  // an AuthorizationErrorCode
    Text Error, ErrorDescription, ErrorUri;

    void Members(MemberList& m);
};
}  // namespace OAuth

struct AuthenticationState {
    OAuth::Text RefreshToken, Scope;
    std::optional<OAuth::MAuthorizationException> AuthorizationException;  // the latest error
    std::optional<OAuth::LastAuthorizationResponse> AuthorizationResponse;
    std::optional<OAuth::MLastTokenResponse> TokenResponse;
    std::optional<OAuth::Config> DiscoveryConfig;

    void Members(MemberList& m);
};

// The personal data of the player who has signed in.
struct UserInformation {
    OAuth::Text Email, Subject, IdToken, Name, GivenName, FamilyName;

    void Members(MemberList& m);
};

// AUTHORIZATION_STATE_MISMATCH and GENERAL_ID_TOKEN_VALIDATION_ERROR have the same number.
enum class AuthorizationErrorCode : int {
    NONE = -1,
    GENERAL_INVALID_DISCOVERY_DOCUMENT = 0,
    GENERAL_USER_CANCELED_AUTH_FLOW = 1,
    GENERAL_PROGRAM_CANCELED_AUTH_FLOW = 2,
    GENERAL_NETWORK_ERROR = 3,
    GENERAL_SERVER_ERROR = 4,
    GENERAL_JSON_DESERIALIZATION_ERROR = 5,
    GENERAL_TOKEN_RESPONSE_CONSTRUCTION_ERROR = 6,
    GENERAL_INVALID_REGISTRATION_RESPONSE = 7,
    GENERAL_ID_TOKEN_PARSING_ERROR = 8,
    GENERAL_ID_TOKEN_VALIDATION_ERROR = 9,
    AUTHORIZATION_STATE_MISMATCH = 9,
    AUTHORIZATION_INVALID_REQUEST = 1000,
    AUTHORIZATION_UNAUTHORIZED_CLIENT = 1001,
    AUTHORIZATION_ACCESS_DENIED = 1002,
    AUTHORIZATION_UNSUPPORTED_RESPONSE_TYPE = 1003,
    AUTHORIZATION_INVALID_SCOPE = 1004,
    AUTHORIZATION_SERVER_ERROR = 1005,
    AUTHORIZATION_TEMPORARILY_UNAVAILABLE = 1006,
    AUTHORIZATION_CLIENT_ERROR = 1007,
    AUTHORIZATION_OTHER = 1008,
    TOKEN_INVALID_REQUEST = 2000,
    TOKEN_INVALID_CLIENT = 2001,
    TOKEN_INVALID_GRANT = 2002,
    TOKEN_UNAUTHORIZED_CLIENT = 2003,
    TOKEN_UNSUPPORTED_GRANT_TYPE = 2004,
    TOKEN_INVALID_SCOPE = 2005,
    TOKEN_CLIENT_ERROR = 2006,
    TOKEN_OTHER = 2007,
    REGISTRATION_INVALID_REQUEST = 4000,
    REGISTRATION_INVALID_REDIRECT_URI = 4001,
    REGISTRATION_INVALID_CLIENT_METADATA = 4002,
    REGISTRATION_CLIENT_ERROR = 4003,
    REGISTRATION_OTHER = 4004,
};
