// Encodes a player's answer in the standard format, which all advertisers can read.
#pragma once
#include "UserConsent.h"

struct DateTime;

// Country and language have two letters.
std::string MakeTcString(const PurposesConsent& consent, std::string_view country,
                         std::string_view language, DateTime answered);
