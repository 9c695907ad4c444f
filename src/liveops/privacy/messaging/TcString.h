// A player's answer as one text, in the published form that all who show ads can read.
#pragma once
#include "UserConsent.h"

struct DateTime;

// Country and language have two letters.
std::string MakeTcString(const PurposesConsent& consent, std::string_view country,
                         std::string_view language, DateTime answered);
