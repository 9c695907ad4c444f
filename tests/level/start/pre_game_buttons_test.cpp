/*
 * Drives the pregame booster button and its panel on a screen built from text templates. A test
 * puts a button into a state, then reads which named nodes are active and what their labels say.
 * Clicks are collected in a string, which shows whether a state lets them through. The panel test
 * adds the entrance, where time passes only through Frames.
 */
#include "engine/canvas/text.h"
#include "engine/motion/register.h"
#include "level/start/IBoosterModel.h"
#include "level/start/PreGameBoosterButton.h"
#include "level/start/PreGameBoosterPanel.h"
#include "ui/views/WrittenScreen.h"

// These are declared outside the unnamed namespace, since inside it they would name different
// functions local to this file.
void RegisterBoostersClasses();
void RegisterTextWidgets();

namespace {
// Only the id is filled in; the rest of the metadata keeps its defaults.
struct GivenBooster : IBoosterDefinition {
    explicit GivenBooster(std::string id) { data.id = std::move(id); }
    const BoosterMetaData& MetaData() const override { return data; }
    int GetAmountInInventory() const override { return amount; }
    bool HasFreeToken() const override { return isFree; }
    bool TrySpendFreeToken(AnalyticsTag) override { return false; }
    bool HasUnlimited() const override { return false; }
    BoosterMetaData data;
    int amount = 0;
    bool isFree = false;
};

struct PreGameButtons : WrittenScreen {
    static void SetUpTestSuite() {
        RegisterOnce({RegisterMotion, RegisterBoostersClasses, RegisterTextWidgets});
    }
    PreGameButtons() {
        // Several fields share one node, for example the four for the locked state. This keeps the
        // list of parts that Seen has to look at short.
        files["Button"] = R"({
            PreGameBoosterButton: {
                hidePivot: "All", selectedOrActiveBackground: "Back", activeBackground: "Back",
                activePivot: "Active", activeIcon: "Active", plusSign: "Plus", amountPivot: "Amount", amountLabel: "Amount",
                deactivePivot: "Locked", deactiveIcon: "Locked", lockImage: "Locked", lockImageBackground: "Locked",
                selectedPivot: "Selected", selectedIcon: "Selected", checkmark: "Check", unlimited: "Unlimited", unlimitedTimer: "Unlimited",
                freeBoosterPivot: "Free", freeBoosterText: "Free", unlimitedActivatedText: "Message",
                fadeCurve: { keys: [{}, { time: 1, value: 1 }] }, scaleCurve: { keys: [{}, { time: 1 }] },
                fadeInDuration: 0.2, fadeInAmountStatusDuration: 0.1, delayPerOrder: 1 },
            children: {
                All: { children: {
                    Back: { Image: {} },
                    Active: { Image: {}, children: { Plus: { Image: {} }, Amount: { Image: {}, Text: {} } } },
                    Locked: { Image: {} },
                    Selected: { Image: {}, children: { Check: {}, Unlimited: { Image: {}, Text: {} }, Free: { Image: {}, Text: {} } } } } },
                Message: { FloatAwayText: { text: "Message" }, Text: {} } } })";
    }

    // Returns the visible parts, in the order of the template.
    static std::string Seen(PreGameBoosterButton& button) {
        // Each name is followed by a space, so the expected strings end with one. front() needs
        // the template to contain every listed part.
        std::string seen;
        for (const char* const part : {"Plus", "Amount", "Locked", "Check", "Unlimited", "Free"})
            if (button.Owner().FindNodes(part).front()->Active()) seen += std::string(part) + " ";
        return seen;
    }
    // The part must have a Text of its own, as Amount, Unlimited, Free and Message do.
    static std::string TextOf(PreGameBoosterButton& button, const char* part) {
        return button.Owner().FindNodes(part).front()->Find<Text>()->Get();
    }

    GivenBooster bomb{"BoosterBomb"}, rocket{"BoosterRocket"};
};
}  // namespace

TEST_F(PreGameButtons, ShowWhatThePlayerHas) {
    auto& button = *Show(R"({ like: "Button" })").Find<PreGameBoosterButton>();
    std::string pressed;
    const Connection click = button.OnClick.Connect([&](const std::string& id) { pressed += id; });
    button.InvokeClick();
    EXPECT_EQ(pressed, "") << "there is no booster yet";
    button.Initialize(bomb);

    // A locked button swallows the click and explains itself: the joined string has nothing from
    // pressed between the state and the message.
    button.SetAsLocked();
    button.InvokeClick();
    EXPECT_EQ(Seen(button) + pressed + TextOf(button, "Message"), "Locked Unlocks at level 1");
    // With nothing owned the plus sign takes the place of the amount.
    button.SetAsActive(0);
    EXPECT_EQ(Seen(button), "Plus ");
    button.SetAsActive(2);
    EXPECT_EQ(Seen(button) + TextOf(button, "Amount"), "Amount 2");
    // SetAmount ignores 0, so the label keeps the 5.
    button.SetAmount(5);
    button.SetAmount(0);
    EXPECT_EQ(TextOf(button, "Amount"), "5") << "nothing has arrived";

    // Between Started and Ended, SetAsActive doesn't touch the label. It shows 2 from Started,
    // then 4 from SetAmount, and takes over the 5 only after Ended.
    button.Started(2, 5);
    button.SetAsActive(5);
    EXPECT_EQ(TextOf(button, "Amount"), "2") << "the others are still flying";
    button.SetAmount(4);
    button.SetAsActive(5);
    EXPECT_EQ(TextOf(button, "Amount"), "4");
    button.Ended();
    button.SetAsActive(5);
    EXPECT_EQ(TextOf(button, "Amount"), "5");

    // Exactly one of the three marks is visible in each case, and the plain check mark appears
    // only if neither flag is set.
    const struct {
        bool isUnlimited, isFree;
        const char* seen;
    } picked[] = {{false, false, "Check "}, {false, true, "Free "}, {true, false, "Unlimited "}};
    for (const auto& c : picked) {
        button.SetAsSelected(c.isUnlimited, c.isFree);
        EXPECT_EQ(Seen(button), c.seen);
    }
    button.SetAsActive(0);  // the unlimited time is over
    // The handler appends, so a single id also proves that the earlier clicks reported nothing.
    button.InvokeClick();
    EXPECT_EQ(pressed, "BoosterBomb");
    button.SetAsSelected(true, false);
    button.InvokeClick();
    EXPECT_EQ(TextOf(button, "Message"), "This booster is already active!");
    // 3725 s are 1 h, 2 min and 5 s. Hours go on past 24, so 90000 s give 25. The 0 must come
    // last, because it leaves the former text in place.
    const std::pair<int, const char*> times[] = {
        {3725, "01:02:05"}, {90000, "25:00:00"}, {0, "25:00:00"}};
    for (const auto& [seconds, text] : times) {
        button.UpdateUnlimitedTimer(seconds);
        EXPECT_EQ(TextOf(button, "Unlimited"), text);
    }
}

TEST_F(PreGameButtons, StandInAPanelAndComeOneAfterAnother) {
    auto& panel = *Show(R"({
        PreGameBoosterPanel: { boosterButton: "Button", panel: "Row", selectText: "Say", boosterText: "Say", selectionTextPivot: "Say",
                               hintText: "Say", glow: "Glow", fadeCurve: { keys: [{}, { time: 1, value: 1 }] } },
        children: { Row: {}, Say: { Text: {} }, Glow: { Image: {} } } })")
                       .Find<PreGameBoosterPanel>();
    std::string pressed;
    const Connection click =
        panel.BoosterButtonClicked.Connect([&](const std::string& id) { pressed = id; });
    // The order of this list is the order of the entrance: the rocket comes first, and the bomb
    // waits for delayPerOrder.
    panel.SetupBoosterButtons({&rocket, &bomb});
    EXPECT_EQ(panel.GetButton("BoosterMagic"), nullptr);
    PreGameBoosterButton& second = *panel.GetButton("BoosterBomb");
    EXPECT_EQ(second.Owner().name, "PreGameBoosterButtonBoosterBomb");
    // The entrance starts from buttons that are already active but hidden.
    for (const char* const id : {"BoosterRocket", "BoosterBomb"}) {
        panel.GetButton(id)->SetAsActive(0);
        panel.GetButton(id)->Hide();
    }
    second.InvokeClick();
    EXPECT_EQ(pressed, "BoosterBomb");

    // After 4 frames only the rocket is visible; after 13 in all the bomb has followed.
    const Fiber entrance(panel.AnimateActiveButtonsIn());
    Frames(4);
    EXPECT_EQ(Seen(*panel.GetButton("BoosterRocket")) + "|" + Seen(second), "Plus |");
    Frames(9);
    EXPECT_EQ(Seen(second), "Plus ");
}
