/*
 * Checks how a player's progress is announced and published, and how older settings documents are
 * converted. The fixture declares one private section that also publishes public data, and the
 * progression model writes to it. The conversion tests need no fixture: they parse a text, patch
 * it in place and compare the encoded result.
 */
#include "cloud/accounts/PublicData.h"
#include "cloud/accounts/UserSettingsInitialization.h"
#include "economy/items/OwnedItems.h"
#include "foundation/records/json_serializer.h"
#include "level/next/MainProgressionModel.h"

#include <gtest/gtest.h>

namespace {
using Progression = MainProgressionModel::PersistableState;

Json Parsed(std::string_view text) { return *JsonSerializer::Decode<Json>(text); }

// OwnedItems is a base so that its document exists before the members below, which take it in
// their constructors.
struct PlayerTest : testing::Test, OwnedItems {
    PlayerTest()
        : OwnedItems([](SettingsSections& sections) {
              sections.Add<Progression>("userProgression", Table::Private)
                  .Publishes<MainProgressionModel::PublicData>("userProgression");
          }) {}

    UserSettingsGetter<Progression> progress{document};
    MainProgressionModel progression{document, progress};
};
}  // namespace

TEST_F(PlayerTest, RaisesEventsBeforeAndAfterProgressChanges) {
    std::string told;
    // The handler reads the current progress while the event is raised, so "0 to 57" shows that
    // the old value is still in place.
    const Connection before = progression.ProgressWillChangeTo.Connect([&](int value) {
        told += std::to_string(progression.GetProgress()) + " to " + std::to_string(value) + ", ";
    });
    const Connection after = progression.ProgressChanged.Connect([&] { told += "done, "; });
    progression.SetProgress(57);
    EXPECT_EQ(told, "0 to 57, done, ");

    PublicDataProvider others;
    const PublicDataCreator creator(others, document);
    others.RecreateData();
    EXPECT_EQ(JsonSerializer::Encode(others.GetCachedData()),
              R"({"userProgression":{"progress":57}})");
}

TEST(OldDocuments, AreConvertedToTheCurrentFormat) {
    // The text stops inside the second list, so each case can finish it: first with no task, then
    // with "47".
    constexpr auto tree = R"({"episodes": {}, "tasktree": {"td": {
        "c6b73b39a6a35a64bbf99686f3597d9e": {"completed": ["0", "1", "2"]},
        "32158ea15261e4700ad0fbd696987230": {"completed": [)";
    Json settings = Parsed(std::string(tree) + "]}}}}");
    PatchUpUserSettings(settings);
    EXPECT_EQ(JsonSerializer::Encode(*settings.Find("episodes")), R"({"cp":["Wrenna"]})");
    // Tasks "0" and "1" have left the list and "2" stays.
    EXPECT_NE(JsonSerializer::Encode(settings).find(R"({"completed":["2"]})"), std::string::npos);

    settings = Parsed(std::string(tree) + R"("47"]}}}})");
    PatchUpUserSettings(settings);
    EXPECT_EQ(JsonSerializer::Encode(*settings.Find("episodes")), R"({"cp":["Wrenna","Solenne"]})");

    // Old tasks only become episodes if the document has a section for episodes.
    constexpr auto older = R"({"tasktree":{"td":{)"
                           R"("c6b73b39a6a35a64bbf99686f3597d9e":{"completed":["0","3"]}}}})";
    settings = Parsed(older);
    PatchUpUserSettings(settings);
    EXPECT_EQ(JsonSerializer::Encode(settings), older);
}
