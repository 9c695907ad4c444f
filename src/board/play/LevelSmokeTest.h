// A recorded play of a level, kept so that somebody notices when the level no longer plays like it.
// Each is a file below content/SmokeTests.
#pragma once
#include "foundation/records/members.h"

#include <optional>

struct LevelSmokeTest {
    std::string LevelAssetName, LevelGUID;
    std::string LevelHash;  // of its content when it was recorded
    std::string LevelRecording;
    std::string TimeStamp;

    void Members(MemberList& m);
};

// The file holds the record as a text.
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
    mutable std::optional<LevelSmokeTest> smokeTest_;  // once somebody has asked for it
};
