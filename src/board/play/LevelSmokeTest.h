// A recorded game on a level, kept to detect changes in how the level plays. Each is a file below
// content/SmokeTests.
#pragma once
#include "foundation/records/members.h"

#include <optional>

struct LevelSmokeTest {
    std::string LevelAssetName, LevelGUID;
    std::string LevelHash;  // of the level's content at the time of recording
    std::string LevelRecording;
    std::string TimeStamp;

    void Members(MemberList& m);
};

// The asset, which contains the record as JSON text.
class LevelSmokeTestAsset {
public:
    static constexpr auto folder = "SmokeTests/";

    const LevelSmokeTest& Get() const;
    void Set(LevelSmokeTest smokeTest) { smokeTest_ = std::move(smokeTest); }

    void Members(MemberList& m) { m("json", json_); }
    void BeforeMembersWritten();
    void OnMembersRead() { smokeTest_.reset(); }

private:
    std::string json_;
    mutable std::optional<LevelSmokeTest> smokeTest_;  // parsed on first use
};
