/*
 * Checks how the player's document is loaded, saved, exported, restored and merged with the
 * cloud's copy. The fixture registers three small sections over an opened store, and calling Start
 * again plays the next start of the program. SaveLocalSettings merely asks for a save, which
 * KorvanePlayerPrefs::OnFrameEnd carries out, so tests call both before they start again. Merges
 * compare three states: the local one, the newest copy from the cloud and the last copy that was
 * merged.
 */
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_text.h"
#include "foundation/text/strings.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsDataValidation.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"
#include "sample_inventory.h"

#include <gtest/gtest.h>

namespace {
// Collects what Progress is given in merges, for example "progress after 3 ". It is global because
// sections are created by the document, and the fixture clears it for each test.
std::string mergeLog;

struct Progress {
    int level = 0;
    // A float can't hold 0.1 exactly, so this is stored as 0.100000001490116. The comparison with
    // the cloud's copy has to put up with that.
    float share = 0.1f;
    void Members(MemberList& m) {
        m("level", level);
        m("share", share, Between(0, 1));
        // Both values can be valid alone and wrong together. This has to follow the two members,
        // since it needs the values they have read.
        if (level == 0 && share == 1) m.ReportError("a share that goes with its level expected");
    }
    // The last copy is null if the section wasn't in it. Level 13 throws after the log entry but
    // before the level changes, which lets a test break a merge halfway.
    void MergeFromOther(const Progress& newest, const Progress* last) {
        mergeLog += last ? "progress after " + std::to_string(last->level) + " " : "progress ";
        if (newest.level == 13) throw std::runtime_error("unlucky");
        level = std::max(level, newest.level);
    }
};

struct Mail {
    // Tells a test whether the section was described again, for example by a save.
    static inline int described = 0;  // calls of Members
    bool subscribed = false;
    void Members(MemberList& m) {
        ++described;
        m("subscribed", subscribed);
    }
    void MergeFromOther(const Mail& newest, const Mail*) { subscribed = newest.subscribed; }
};

// The text has to be valid JSON, because the result is used without a check.
Json Parsed(std::string_view text) { return *JsonSerializer::Decode<Json>(text); }

struct UserSettingsTest : testing::Test {
    UserSettingsTest() {
        FiberCtrl::Begin();
        mergeLog.clear();
        // Registered first but merged second, so the inventory has already been merged when
        // Progress throws.
        sections.Add<Progress>("userProgression", Table::Private).MergesAfter<SampleInventory>();
        sections.Add<SampleInventory>("in", Table::Private);
        sections.Add<Mail>("EmailSubscription", Table::Public);
        initialization.defaultSettingsHandler = [](IUserSettings& settings) {
            settings.GetSettings<SampleInventory>()->amounts = {{"Life", 5}};
        };
        // Comes last, because the document is built from the sections and the initialization set
        // up above.
        Start();
    }

    // Loads the stored document, as at the start of the program.
    void Start() {
        document.reset();
        // Sections and initialization are passed anew, so a test can change them between two
        // starts and play an updated program.
        document.emplace(0, synchronizer, initialization, &validation, sections);
    }

    // T has to be registered: for other types GetSettings returns null, as the first test shows
    // with int.
    template <class T> T& Section() { return *document->GetSettings<T>(); }
    std::string Text() const {
        return JsonSerializer::Encode(document->GetPrivateSettings()) +
               JsonSerializer::Encode(document->GetPublicSettings());
    }

    // The cloud's copy, with a different state of one section.
    UserSettingsDTO Cloud(std::string_view key, std::string_view state) const {
        UserSettingsDTO copy{.PrivateSettings = document->GetPrivateSettings(),
                             .PublicSettings = document->GetPublicSettings()};
        // The state replaces the whole section, so members left out of it are missing in the copy.
        // The key goes to the private table, whatever section it names.
        copy.PrivateSettings.Set(key, Parsed(state));
        return copy;
    }

    OpenedStore store;
    SettingsSections sections;
    SynchronizerSlot synchronizer;
    UserSettingsInitializationData initialization;
    DevelopmentUserSettingsValidation validation;
    // Declared last, so that it is created after the things it is given and destroyed before them.
    std::optional<UserSettingsManager> document;
};
}  // namespace

TEST_F(UserSettingsTest, DefaultsAreOnlySavedAfterAChange) {
    EXPECT_EQ(Section<SampleInventory>().amounts["Life"], 5);
    EXPECT_EQ(document->GetSettings<int>(), nullptr);
    KorvanePlayerPrefs::OnFrameEnd();
    EXPECT_FALSE(store.preferences->Changed());

    int saved = 0;
    const Connection handler = document->SettingsSaved.Connect([&] {
        // The first save changes the document and asks for another. Without this return each save
        // would cause the next one.
        if (++saved > 1) return;
        Section<Progress>().level = 7;
        document->SaveLocalSettings();
    });
    for (int i = 0; i < 10; ++i) document->SaveLocalSettings();
    KorvanePlayerPrefs::OnFrameEnd();
    // Ten requests within a frame make one save. The handler's request waits for the next frame's
    // end, and the third frame has nothing left to do.
    EXPECT_EQ(saved, 1);
    KorvanePlayerPrefs::OnFrameEnd();
    KorvanePlayerPrefs::OnFrameEnd();
    EXPECT_EQ(saved, 2) << "a handler's own change isn't lost";
    Start();
    EXPECT_EQ(Section<Progress>().level, 7);
    EXPECT_EQ(Section<SampleInventory>().amounts["Life"], 5);
}

TEST_F(UserSettingsTest, SavesOnlySectionsThatMayHaveChanged) {
    const auto save = [this] {
        document->SaveLocalSettings();
        KorvanePlayerPrefs::OnFrameEnd();
    };
    // Holding the pointer over a save means that the section can change later without another call
    // of GetSettings, so the next save has to look at it again.
    auto held = document->GetSettings<Mail>();
    save();
    held->subscribed = true;
    save();
    held.reset();
    // This save comes after the pointer is gone. From here on Mail can't change unnoticed, and
    // later saves may skip it.
    save();
    const int described = Mail::described;
    Section<Progress>().level = 7;
    save();
    // An equal count shows that saving Progress didn't describe Mail.
    EXPECT_EQ(Mail::described, described);
    Start();
    EXPECT_TRUE(Section<Mail>().subscribed)
        << "changed through a pointer that was kept over the frame's end";
    EXPECT_EQ(Section<Progress>().level, 7);
}

TEST_F(UserSettingsTest, ConvertsStoredTablesAndResetsInvalidSections) {
    const char *privateName = "UserSettingsManagerLocalPrivateUserSettings",
               *publicName = "UserSettingsManagerLocalPublicUserSettings";
    KorvanePlayerPrefs::SetSignedString(
        privateName, R"({"old":{},"in":{"amounts":{"Coin":3}},"userProgression":{"level":"far"}})");
    initialization.versionConverter = [](Json& privateSettings, Json& publicSettings) {
        // No public table has been stored yet, so the converter gets null for it.
        EXPECT_EQ(publicSettings.Is(), Json::Kind::Null);
        if (privateSettings.Find("old"))
            privateSettings.Set("in", Parsed(R"({"amounts":{"Coin":4}})"));
    };
    Start();
    // The converter ran before the sections were read, so the coins are 4 and not 3. The level
    // "far" is no number, which resets the whole of userProgression but leaves the inventory as it
    // is.
    EXPECT_EQ(Text(), R"({"_settingsVersion":0,"in":{"amounts":{"Coin":4}},)"
                      R"("userProgression":{"level":0,"share":0.100000001490116}})"
                      R"({"EmailSubscription":{"subscribed":false},"_settingsVersion":0})");

    KorvanePlayerPrefs::SetString(privateName, std::string(100, '?'));  // with a wrong signature
    KorvanePlayerPrefs::SetSignedString(publicName, R"({"EmailSubscription":{"subscribed":true}})");
    // The converter above expects no public settings, but now there are some, so it has to be
    // replaced.
    initialization.versionConverter = [](Json&, Json&) {};
    Start();
    EXPECT_TRUE(Section<Mail>().subscribed);
    // The private table is lost, yet the default handler with its 5 lives doesn't run. The public
    // table is read independently.
    EXPECT_TRUE(Section<SampleInventory>().amounts.empty()) << "not a new player's defaults";
}

TEST_F(UserSettingsTest, RestoringAnExportRecreatesAllSections) {
    Section<Progress>().level = 57;
    Section<Mail>().subscribed = true;
    const SettingsTables exported = document->UserSettingsToHashTable();
    const std::string before = Text();
    Section<Progress>().level = 1;
    // Kept to show below that reading from raw data leaves the document alone, and that restoring
    // creates new objects. Pointers from before a restore don't lead to the current section any
    // more.
    const auto old = document->GetSettings<Progress>();
    EXPECT_EQ(document->GetSettingsFromRawData<Progress>(exported)->level, 57);
    EXPECT_EQ(document->GetSettingsFromRawData<Progress>("no JSON")->level, 0);
    EXPECT_EQ(old->level, 1);

    EXPECT_TRUE(document->Restore(exported));
    EXPECT_EQ(Text(), before);
    EXPECT_NE(document->GetSettings<Progress>(), old);
    // Restore has asked for the save itself; no SaveLocalSettings is needed.
    KorvanePlayerPrefs::OnFrameEnd();
    Start();
    EXPECT_EQ(Text(), before);
    document->ResetSettings<Progress>();
    EXPECT_EQ(Section<Progress>().level, 0);
}

TEST_F(UserSettingsTest, OldBackupsAreConverted) {
    initialization.versionConverter = [](Json& privateSettings, Json&) {
        if (privateSettings.Find("old"))
            privateSettings.Set("in", Parsed(R"({"amounts":{"Coin":4}})"));
    };
    Start();
    // The backup has no "in", so the 4 coins can come from nowhere but the converter. Sections
    // missing from a table are no error, though both tables must be there.
    EXPECT_TRUE(document->Restore(R"({"privateSettings":{"old":{}},"publicSettings":{}})"));
    EXPECT_EQ(Section<SampleInventory>().amounts["Coin"], 4);
}

TEST_F(UserSettingsTest, InvalidDocumentsAreNotRestored) {
    struct Case {
        const char *text, *error;
    };
    // Public settings are checked before private ones. Two cases have valid public settings that
    // would subscribe the player, followed by missing or damaged private ones, so a restore that
    // applied the first table too early would be noticed. A share of 1 is within its range and
    // fails only together with level 0.
    const Case cases[] = {
        {R"({"publicSettings": )", "line 1"},
        {"[1]", "must be a table"},
        {R"({"privateSettings":{}})", "public settings are missing"},
        {R"({"privateSettings":{},"publicSettings":{"EmailSubscription":{"subscribed":5}}})",
         "public settings are damaged in \"EmailSubscription\""},
        {R"({"publicSettings":{"EmailSubscription":{"subscribed":true}}})",
         "private settings are missing"},
        {R"({"privateSettings":{"in":7},"publicSettings":{"EmailSubscription":{"subscribed":true}}})",
         "private settings are damaged in \"in\""},
        {R"({"privateSettings":{"in":{"amounts":{"Coin":-7}}},"publicSettings":{}})",
         "\"in\": amounts.Coin: number of at least 0 expected"},
        {R"({"privateSettings":{"userProgression":{"share":1.5}},"publicSettings":{}})",
         "\"userProgression\": share: number from 0 to 1 expected"},
        {R"({"privateSettings":{"userProgression":{"share":1}},"publicSettings":{}})",
         "\"userProgression\": a share that goes with its level expected"},
        {R"({"privateSettings":{"in":{"amounts":{"a.b":7}}},"publicSettings":{}})",
         "\"in\": the key \"a.b\""},
    };
    for (const Case& one : cases) {
        Section<Mail>().subscribed = false;
        const auto restored = document->Restore(one.text);
        ASSERT_FALSE(restored) << one.text;
        EXPECT_NE(restored.error().find(one.error), std::string::npos) << restored.error();
        EXPECT_FALSE(Section<Mail>().subscribed) << one.text;
        EXPECT_EQ(Section<SampleInventory>().amounts["Life"], 5);
        // A refused restore mustn't leave a request for a save behind either.
        KorvanePlayerPrefs::OnFrameEnd();
        EXPECT_FALSE(store.preferences->Changed());
    }
}

TEST_F(UserSettingsTest, MergesAddWhatWasWonOnBothSides) {
    const auto inventory = document->GetSettings<SampleInventory>();
    inventory->amounts = {{"Coin", 100}};
    // There is no earlier copy yet, so both amounts count in full: 100 + 50 = 150.
    document->MergeLocalWithData(Cloud("in", R"({"amounts":{"Coin":50}})"));
    EXPECT_EQ(inventory->amounts["Coin"], 150);
    inventory->amounts["Coin"] += 7;
    // The last copy had 50 coins, so the cloud has won 10 since then: 157 + 60 - 50 = 167.
    document->MergeLocalWithData(Cloud("in", R"({"amounts":{"Coin":60}})"));
    EXPECT_EQ(inventory->amounts["Coin"], 167) << "the living object is changed in place";

    mergeLog.clear();
    UserSettingsDTO copy = Cloud("in", R"({"amounts":{"Coin":60}})");
    // The section is removed from the copy, not emptied. The coins stay at 167, because 60 is also
    // what the last copy had.
    copy.PrivateSettings.Remove("userProgression");
    document->MergeLocalWithData(copy);
    EXPECT_EQ(mergeLog, "") << "what the cloud doesn't have stays as it is";
    KorvanePlayerPrefs::OnFrameEnd();
    Start();
    document->MergeLocalWithData(Cloud("userProgression", R"({"level":3})"));
    EXPECT_EQ(mergeLog, "progress ") << "it isn't in the last copy";
    // Cloud copies the local 167 coins, and the last copy, which outlived the start, had 60. The
    // merge gives 167 + 167 - 60.
    EXPECT_EQ(Section<SampleInventory>().amounts["Coin"], 167 + 107);
}

TEST_F(UserSettingsTest, AMergeThatFailsChangesNothing) {
    const auto inventory = document->GetSettings<SampleInventory>();
    const std::string before = Text();
    UserSettingsDTO copy = Cloud("userProgression", R"({"level":13})");
    // This part could be merged, and it comes before the level that throws. Its 60 coins mustn't
    // stay in the document.
    copy.PrivateSettings.Set("in", Parsed(R"({"amounts":{"Coin":60}})"));
    EXPECT_THROW(document->MergeLocalWithData(copy), std::runtime_error);
    EXPECT_EQ(Text(), before);
    EXPECT_EQ(document->GetSettings<SampleInventory>(), inventory);
    // The failed copy isn't kept as the last one, or the next merge would subtract coins that were
    // never added.
    EXPECT_FALSE(document->HasCachedData());
}

TEST_F(UserSettingsTest, ChangesAreRelativeToTheCloudsCopy) {
    // Without a copy from the cloud there is nothing to compare with, so nothing counts as
    // changed.
    EXPECT_FALSE(document->AnyLocalChanges());
    document->Set(Cloud("in", R"({"amounts":{"Life":5,"Cup":1}})"));
    Json set, unset;
    // The first result gets members whose local value differs, the second those that just the
    // cloud has. Keys are paths that begin with the table's name, which is why dots in keys are
    // refused elsewhere.
    document->GetChanges(set, unset);
    EXPECT_EQ(JsonSerializer::Encode(set), "{}") << "a rounded fraction isn't a change";
    EXPECT_EQ(JsonSerializer::Encode(unset), R"({"privateSettings.in.amounts.Cup":true})");
    document->Set(Cloud("in", R"({"amounts":{"Life":5}})"));

    // Raises the level to 2 during the next start. Merging with the cloud's 1 keeps the greater
    // number, so the level counts as a local change, while the equal share doesn't.
    initialization.versionConverter = [](Json& privateSettings, Json&) {
        privateSettings.Set("userProgression", Parsed(R"({"level":2})"));
    };
    document->SaveLocalSettings();
    KorvanePlayerPrefs::OnFrameEnd();
    Start();
    document->MergeLocalWithData(
        Cloud("userProgression", R"({"level":1,"share":0.100000001490116})"));
    Section<Mail>().subscribed = true;
    EXPECT_TRUE(document->AnyLocalChanges());
    document->GetChanges(set, unset);
    EXPECT_EQ(JsonSerializer::Encode(set),
              R"({"privateSettings.userProgression.level":2,)"
              R"("publicSettings.EmailSubscription.subscribed":true})");
    EXPECT_EQ(JsonSerializer::Encode(unset), "{}");
    // An empty copy removes the one that was kept.
    document->Set({});
    EXPECT_FALSE(document->HasCachedData());
}

// One device has an older version than the others, and is updated later.
TEST_F(UserSettingsTest, KeepsDataOfNewerVersionsUntilItCanBeRead) {
    const auto inventory = document->GetSettings<SampleInventory>();
    inventory->amounts = {{"Coin", 10}};
    // Leaves the coins at 10 and makes 0 the last amount that both sides know.
    document->MergeLocalWithData(Cloud("in", R"({"amounts":{"Coin":0}})"));
    // This version can't read "many" as a number and has no section for the garden.
    UserSettingsDTO newer = Cloud("in", R"({"amounts":{"Coin":"many"}})");
    newer.PrivateSettings.Set("garden", Parsed(R"({"level":7})"));
    RecordedLog log;
    document->MergeLocalWithData(newer);
    // The line's own end makes a second, empty part.
    EXPECT_EQ(Split(log.Take(), '\n').size(), 2u) << "one line";
    inventory->amounts["Coin"] += 5;
    // The inventory has 15 coins now, but they can't be compared with an unreadable amount.
    // Progress is readable in the copy, so its change below is reported.
    EXPECT_FALSE(document->AnyLocalChanges());
    Section<Progress>().level = 2;
    Json set, unset;
    document->GetChanges(set, unset);
    EXPECT_EQ(JsonSerializer::Encode(set) + JsonSerializer::Encode(unset),
              R"({"privateSettings.userProgression.level":2}{})");

    document->SaveLocalSettings();
    KorvanePlayerPrefs::OnFrameEnd();
    // Stands for the section that the update brings. The device has never merged a garden, so
    // there mustn't be a last state.
    struct Garden : Progress {
        void MergeFromOther(const Garden& newest, const Garden* last) {
            EXPECT_FALSE(last);
            level = std::max(level, newest.level);
        }
    };
    sections.Add<Garden>("garden", Table::Private);
    // Makes the kept copy readable: the garden marks it as newer, and its coins become 40.
    initialization.versionConverter = [](Json& privateSettings, Json&) {
        if (privateSettings.Find("garden"))
            privateSettings.Set("in", Parsed(R"({"amounts":{"Coin":40}})"));
    };
    Start();
    EXPECT_EQ(Section<Garden>().level, 7);
    // The last amount known to both is still 0, so the merge gives 15 + 40 - 0 = 55.
    EXPECT_EQ(Section<SampleInventory>().amounts["Coin"], 15 + 40) << "what both have won";
}

TEST_F(UserSettingsTest, ReplacedDocumentIgnoresChangesUntilTheNextStart) {
    UserSettingsDTO other = Cloud("in", R"({"amounts":{"Coin":70}})");
    document->ReplaceForNextStart(other);
    const auto change = [this] {
        Section<SampleInventory>().amounts["Coin"] = 1;
        document->SaveLocalSettings();
        KorvanePlayerPrefs::OnFrameEnd();
    };
    // Asks for a save as usual, but the single coin mustn't overwrite the 70 that wait for the
    // next start.
    change();
    EXPECT_FALSE(document->AnyLocalChanges());
    Start();
    EXPECT_EQ(Section<SampleInventory>().amounts["Coin"], 70);
    // The replacement also counts as the cloud's copy, so there is no difference until the next
    // change.
    EXPECT_FALSE(document->AnyLocalChanges());
    change();
    EXPECT_TRUE(document->AnyLocalChanges());
}

TEST_F(UserSettingsTest, ValidationRejectsKeysWithDotsOrDollars) {
    const Json values = Parsed(R"({"a.b":1,"c":{"$d":2,"e":[{"f.g":3}]}})");
    try {
        validation.Validate(values);
        ADD_FAILURE();
    } catch (const InvalidKeyException& error) {
        // Keys are searched in nested tables but not within lists, so f.g isn't named.
        EXPECT_STREQ(error.what(), "Invalid key found in patch data: a.b, $d.");
    }
    Section<SampleInventory>().amounts["a.b"] = 1;
    document->SaveLocalSettings();
    // SaveLocalSettings accepts the bad key, and the check follows when the frame ends. The
    // request outlives the exception, so the next frame's end saves the corrected amounts without
    // being asked again.
    EXPECT_THROW(KorvanePlayerPrefs::OnFrameEnd(), InvalidKeyException);
    Section<SampleInventory>().amounts = {{"Coin", 70}};
    KorvanePlayerPrefs::OnFrameEnd();
    Start();
    EXPECT_EQ(Section<SampleInventory>().amounts["Coin"], 70) << "it was still to be saved";
}

TEST_F(UserSettingsTest, SynchronisationRunsInTheBackground) {
    struct Synchronizer : IUserSettingsCloudSynchronizer {
        Routine Synchronize(EnumeratorResult<bool> result) override {
            // Puts the event off by one step: the first step gets this far, the second raises it.
            co_yield NextStep;
            result.value = true;
            SettingsSynced.Raise();
        }
        bool IsSynchronizing() const override { return false; }
    } cloud;
    UserSettingsManager synced(0, cloud, initialization, nullptr, sections);
    int heard = 0;
    // Listens to the manager, not to the synchronizer, so the event has to be passed on to be
    // heard.
    const Connection connection = synced.SettingsSynced.Connect([&] { ++heard; });
    synced.SyncUserSettings();
    FiberCtrl::Step();
    EXPECT_EQ(heard, 0);
    FiberCtrl::Step();
    EXPECT_EQ(heard, 1);
}
