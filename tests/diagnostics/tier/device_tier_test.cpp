/*
 * Checks how a device's model is turned into a performance tier. DeviceTier asks the passmark
 * tables in order, then a table of words, and ends with High if none of them knows the model; a
 * valid tier stored by the player comes before all of these. The helpers supply an in-memory
 * storage slot, a machine with a given model and small tables whose entries lead down the
 * different paths.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "diagnostics/tier/DeviceTier.h"
#include "engine/host/facts.h"
#include "persistence/device/ISystemInfo.h"

#include <gtest/gtest.h>

namespace {
struct KeptText : ILocalStorageString {
    void Save(std::string_view data) override { text = data; }
    std::string Load() const override { return text; }
    bool Exists() const override { return !text.empty(); }
    void Delete() override { text.clear(); }
    std::string text;
};

struct Machine : ISystemInfo {
    explicit Machine(std::string model) : model(std::move(model)) {}
    std::string GetDeviceId() const override { return {}; }
    std::string GetVersionCode() const override { return {}; }
    std::string GetVersionName() const override { return {}; }
    std::string GetModel() const override { return model; }
    const std::string model;
};

PassmarkTierSelector TwoTables() {
    // These scores lie at the default limits, 5500 and 9000: 5500 is still Low, 5501 is Normal and
    // 9000 is High. 8999.9 is cut to 8999 and stays Normal.
    const Json first =
        Json::Table({{"slow", 5500}, {"usual", 5501}, {"quick", 8999.9}, {"quickest", 9000}});
    // "slow" is repeated to show that the first table wins. A score of 0 or one given as text
    // counts as unknown, so the search goes on to the words.
    const Json second = Json::Table({{"slow", 1000000}, {"other", 1}, {"zero", 0}, {"text", "9"}});
    return PassmarkTierSelector(
        {PassmarksDatabase(first, {"First"}), PassmarksDatabase(second, {"Second", 0, 0})});
}

FallbackTierSelector Words() {
    // Case doesn't matter, as "HIGH" shows, but "normal" isn't accepted, so "odd" ends up without
    // a mapping.
    return FallbackTierSelector(
        Json::Table({{"zero", "HIGH"}, {"old", "low"}, {"odd", "normal"}, {"slow", "high"}}));
}
}  // namespace

TEST(DeviceTier, ComesFromTheFirstTableThatKnowsTheModel) {
    const std::pair<const char*, const char*> cases[] = {
        {"slow",
         "Tier=Low RawModel=slow Passmark=5500 MappingInfo=PassmarkMapping DatabaseName=First "
         "Threshold=5500, 9000"},
        {"usual",
         "Tier=Normal RawModel=usual Passmark=5501 MappingInfo=PassmarkMapping DatabaseName=First "
         "Threshold=5500, 9000"},
        {"quick",
         "Tier=Normal RawModel=quick Passmark=8999 MappingInfo=PassmarkMapping DatabaseName=First "
         "Threshold=5500, 9000"},
        {"quickest",
         "Tier=High RawModel=quickest Passmark=9000 MappingInfo=PassmarkMapping DatabaseName=First "
         "Threshold=5500, 9000"},
        {"other",
         "Tier=Normal RawModel=other Passmark=1 MappingInfo=PassmarkMapping DatabaseName=Second "
         "Threshold=0, 0"},
        {"zero",
         "Tier=High RawModel=zero Passmark=0 MappingInfo=FallbackMapping DatabaseName=Fallback "
         "Threshold=0, 0"},
        {"old",
         "Tier=Low RawModel=old Passmark=0 MappingInfo=FallbackMapping DatabaseName=Fallback "
         "Threshold=0, 0"},
        {"odd",
         "Tier=High RawModel=odd Passmark=-1 MappingInfo=NoMapping DatabaseName=None "
         "Threshold=0, 0"},
        {"text",
         "Tier=High RawModel=text Passmark=-1 MappingInfo=NoMapping DatabaseName=None "
         "Threshold=0, 0"}};
    for (const auto& [model, logged] : cases) {
        RecordingAnalytics analytics{AddDeviceTierEvents};
        const Machine machine(model);
        KeptText slot;
        const DeviceTier tier(analytics, machine, TwoTables(), Words(), slot);
        // Nothing is chosen or logged before the first GetTier. Later calls return the same object
        // without logging again, otherwise the text below would hold more than one line.
        EXPECT_EQ(analytics.Text(), "");
        EXPECT_EQ(&tier.GetTier(), &tier.GetTier());
        EXPECT_EQ(analytics.Text(), std::string("deviceTierSelected ") + logged + "\n");
    }
}

TEST(DeviceTier, ThePlayersChoiceCountsInTheNextRun) {
    RecordingAnalytics analytics{AddDeviceTierEvents};
    const Machine machine("slow");
    KeptText slot;
    // Each call stands for a new run: a fresh DeviceTier on the same slot. It lives only until the
    // end of the statement that calls it, so a reference from GetTier must not be kept.
    const auto start = [&] {
        return std::make_unique<DeviceTier>(analytics, machine, TwoTables(), Words(), slot);
    };
    // Choosing the tier that already applies stores nothing.
    start()->SetTierAndQuit(TierType::Low);  // it's low already
    EXPECT_EQ(slot.text, "");
    slot.text = R"({"Tier": 3})";
    EXPECT_EQ(start()->GetTier().CurrentTier, TierType::High);
    EXPECT_EQ(start()->GetTier().DatabaseName, "UserSelected");
    // 77 is no tier, so the stored choice is ignored and the model's own tier applies.
    slot.text = R"({"Tier": 77})";
    EXPECT_EQ(start()->GetTier().CurrentTier, TierType::Low);
}

TEST(DeviceTier, MissingTablesAreEmpty) {
    EXPECT_TRUE(ReadModelTable(CONTENT_FOLDER, "Nowhere").Members().empty());
    EXPECT_TRUE(ReadModelTable(CONTENT_FOLDER "/levels", "../RawModelToTier").Members().empty());
    const FallbackTierSelector shipped(ReadModelTable(CONTENT_FOLDER, FallbackTierSelector::path));
    // A model without a mapping ends as High in the first test, so Low shows that the table's
    // entry was found.
    EXPECT_EQ(shipped.SelectTier("sample-low").CurrentTier, TierType::Low);
}
