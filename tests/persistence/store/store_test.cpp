#include "foundation/time/fake_calendar.h"
#include "opened_store.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <gtest/gtest.h>

namespace {
struct StoreTest : testing::Test {
    OpenedStore store;
    FakeCalendar calendar{DateTime::On(2026, 1, 1)};
};

struct Session {
    int starts = 0;
    void Members(MemberList& m) { m("starts", starts); }
};
}  // namespace

TEST_F(StoreTest, SignedTextsSurviveAndChangedOnesAreThrownAway) {
    PlayerPrefsSignedString slot("UserSettings", "Store");
    const std::string odd("line\nbreak\0 and zero", 20);
    slot.Save(odd);
    EXPECT_EQ(slot.Load(), odd);
    const std::string key = KorvanePlayerPrefs::HashName("UserSettingsStore");
    EXPECT_EQ(key.size(), 32u);
    std::string stored = store.preferences->Text(key);
    EXPECT_EQ(stored.size(), odd.size() + 64);
    stored.back() ^= 1;
    store.preferences->SetText(key, stored);
    EXPECT_TRUE(slot.Exists());
    EXPECT_EQ(slot.Load(), "");
    EXPECT_FALSE(slot.Exists());
    store.preferences->SetText(key, "short");
    EXPECT_EQ(slot.Load(), "");
    EXPECT_TRUE(slot.Exists());  // too short to have been signed: it stays
    slot.Save("");
    EXPECT_EQ(KorvanePlayerPrefs::GetSignedString("UserSettingsStore", "none"), "");
}

TEST_F(StoreTest, RecordsComeBackAndBrokenOnesAreNew) {
    PlayerPrefsUnsignedString slot("Life", "Session");
    LocalStorageJSONObject<Session> object(slot);
    EXPECT_EQ(object.Load().starts, 0);
    EXPECT_FALSE(object.Exists());
    object.Save({7});
    EXPECT_EQ(object.Load().starts, 7);
    slot.Save("{\"starts\":");
    EXPECT_EQ(object.Load().starts, 0);
}

TEST_F(StoreTest, WritesAtMostOnceInTenSecondsButLosesNothing) {
    const auto onDisk = [&] {
        return Preferences::Open(store.file)->Whole(KorvanePlayerPrefs::HashName("coins"));
    };
    const auto frameAfter = [&](double seconds) {
        calendar.now = calendar.now + TimeSpan::FromSeconds(seconds);
        KorvanePlayerPrefs::OnFrameEnd();
    };
    KorvanePlayerPrefs::SetInt("coins", 1);
    frameAfter(0);
    EXPECT_EQ(onDisk(), 1);
    KorvanePlayerPrefs::SetInt("coins", 2);
    frameAfter(3);
    EXPECT_EQ(onDisk(), 1);
    frameAfter(8);
    EXPECT_EQ(onDisk(), 2);
    KorvanePlayerPrefs::SetInt("coins", 3);
    frameAfter(-3600);  // the clock was set back
    EXPECT_EQ(onDisk(), 3);
    KorvanePlayerPrefs::SetInt("coins", 4);
    KorvanePlayerPrefs::OnPause();
    EXPECT_EQ(onDisk(), 4);
}
