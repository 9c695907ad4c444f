// The request that sends a crash file.
#pragma once
#include "foundation/records/members.h"

#include <string>

struct ContextData {
    std::string packageName;
    int versionCode = 0;
    std::string versionName, deviceUid, deviceType, installId;

    void Members(MemberList& m);
};

struct RequestBody {
    static constexpr const char* signatureHeader = "x-korvane-crash-signature";

    std::string game, fileName;
    std::string content;  // a JSON document, as text
    ContextData context = {};

    void Members(MemberList& m);
    // Proves that the file comes from the game. Doesn't cover its contents.
    std::string Signature(std::string_view secret) const;
};
