/*
 * Checks the rules for registering sections of the player's document: one key for one type, and an
 * order of merging that can be worked out. Broken rules show up as logic errors, whose texts are
 * searched for the names involved.
 */
#include "persistence/settings/SettingsSections.h"

#include <gtest/gtest.h>

namespace {
struct Coins {
    int amount = 0;
    void Members(MemberList& m) { m("amount", amount); }
    void MergeFromOther(const Coins&, const Coins*) {}
};
// Has the same members as its base but is a type of its own, so it competes for the key.
struct Stars : Coins {
    void MergeFromOther(const Stars&, const Stars*) {}
};

std::string ErrorOf(const std::function<void()>& call) {
    try {
        call();
    } catch (const std::logic_error& error) {
        return error.what();
    }
    return "none";
}
}  // namespace

TEST(SettingsSections, AKeyBelongsToOneSection) {
    SettingsSections sections;
    sections.Add<Coins>("coins", Table::Private);
    sections.Add<Coins>("coins", Table::Public);  // the same section again
    const std::string error = ErrorOf([&] { sections.Add<Stars>("coins", Table::Private); });
    EXPECT_NE(error.find("Coins"), error.npos);
    EXPECT_NE(error.find("Stars"), error.npos);
    // A type that already has a key can't get a second one.
    EXPECT_NE(ErrorOf([&] { sections.Add<Coins>("more coins", Table::Private); }), "none");
}

TEST(SettingsSections, MergeOrderNeedsRegisteredSections) {
    SettingsSections sections;
    // Stars may be named before it is registered, since the order isn't worked out until
    // InMergeOrder.
    sections.Add<Coins>("coins", Table::Private).MergesAfter<Stars>();
    const std::string error = ErrorOf([&] { sections.InMergeOrder(); });
    EXPECT_NE(error.find("\"coins\""), error.npos);
    sections.Add<Stars>("stars", Table::Private);
    EXPECT_EQ(sections.InMergeOrder().at(0)->key, "stars");
}
