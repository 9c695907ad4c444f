// What goes to the collectors of events besides the events, and what they answer. The service reads
// it by the same rules.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <string_view>

namespace analytics {
// "rc" of an answer. Any other number is one, too.
NAMED_ENUM(ReturnCode, NoError = 0, MissingBody = -1, InvalidAppId = -2, MissingHeaders = -3,
           InvalidSecretId = -4, InvalidSignature = -5, RetryLater = -1000, Overloaded = -1001,
           ClientConnectionError = -10000,  // made here: there was no answer
           UnexpectedResponse = -20000)     // made here: it makes no sense

inline constexpr const char *installIdHeader = "x-korvane-install-id",
                            *secretIdHeader = "x-korvane-analytics-secret-id",
                            *signatureHeader = "x-korvane-analytics-signature";
inline constexpr std::string_view unknownInstallId = "UNKNOWN";  // of devices without one
inline constexpr std::string_view secretId = "harbour";

// With the application's id behind them.
inline constexpr std::string_view recordsPath = "/collect/v5/", countsPath = "/count/v1/";

std::string Signature(std::string_view secret, std::string_view body);
}  // namespace analytics
