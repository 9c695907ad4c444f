/*
 * Names the members of a smoke test's record, and lets the asset parse its JSON on first use and
 * encode it again before it's written.
 */
#include "LevelSmokeTest.h"

#include "foundation/records/json_serializer.h"

void LevelSmokeTest::Members(MemberList& m) {
    m("n", LevelAssetName);
    m("guid", LevelGUID);
    m("hash", LevelHash);
    m("rec", LevelRecording);
    m("timeStamp", TimeStamp);
}

const LevelSmokeTest& LevelSmokeTestAsset::Get() const {
    if (!smokeTest_)
        smokeTest_ = JsonSerializer::Decode<LevelSmokeTest>(json_).value_or(LevelSmokeTest());
    return *smokeTest_;
}

void LevelSmokeTestAsset::BeforeMembersWritten() {
    // If nobody has read or set the record, json_ is still the text that was loaded and is written
    // back unchanged.
    if (smokeTest_) json_ = JsonSerializer::Encode(*smokeTest_);
}
