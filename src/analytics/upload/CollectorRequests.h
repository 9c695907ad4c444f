// The protocol of the event collectors: return codes, headers and paths. The service also uses this
// file.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <string_view>

namespace analytics {
// The "rc" of an answer. Other numbers are possible.
NAMED_ENUM(ReturnCode, NoError = 0, MissingBody = -1, InvalidAppId = -2, MissingHeaders = -3,
           InvalidSecretId = -4, InvalidSignature = -5, RetryLater = -1000, Overloaded = -1001,
           ClientConnectionError = -10000,  // set by the game if the request failed
           UnexpectedResponse = -20000)     // set by the game if it can't read the answer

inline constexpr const char *installIdHeader = "x-korvane-install-id",
                            *secretIdHeader = "x-korvane-analytics-secret-id",
                            *signatureHeader = "x-korvane-analytics-signature";
inline constexpr std::string_view unknownInstallId = "UNKNOWN";  // for devices without one
inline constexpr std::string_view secretId = "harbour";

// Followed by the application's id. KORVANE_ANALYTICS_APP_ID in content/Constants.json must match
// `application` in service/subjects/Collector.cpp, otherwise no event is ever accepted.
inline constexpr std::string_view recordsPath = "/collect/v5/", countsPath = "/count/v1/";

std::string Signature(std::string_view secret, std::string_view body);
}  // namespace analytics
