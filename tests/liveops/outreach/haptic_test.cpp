#include "engine/host/facts.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "liveops/outreach/HapticFeedback.h"

#include <gtest/gtest.h>

namespace {
struct Switch final : IHapticFeedbackSettings {
    bool IsEnabled() const override { return on; }
    void Enable() override { on = true; }
    void Disable() override { on = false; }
    bool on = true;
};
}  // namespace

TEST(HapticFeedback, NeedsADeviceThatCanVibrateAndAPlayerWhoWantsIt) {
    FiberCtrl::Begin();
    Switch playersSwitch;
    HapticFeedbackDecorator feedback(playersSwitch);
    feedback.StartHapticFeedback(HapticFeedbackType::Light);  // there is no device yet
    EXPECT_FALSE(feedback.IsDeviceSupported());

    BuzzletHapticFeedback device(feedback);
    std::optional<HapticFeedbackType> played;
    const Connection connection =
        device.PatternStarted.Connect([&played](HapticFeedbackType type) { played = type; });
    for (const bool can : {false, true})
        for (const bool wants : {false, true}) {
            hostFacts.canVibrate = can;
            playersSwitch.on = wants;
            played.reset();
            feedback.BlockFeedbackForSeconds(1);
            feedback.StartHapticFeedback(HapticFeedbackType::Heavy);
            EXPECT_EQ(played.has_value(), can && wants);
            EXPECT_EQ(feedback.IsDeviceSupported(), can) << "whatever the switch says";
        }
    feedback.StartHapticFeedback(HapticFeedbackType::Error);
    EXPECT_EQ(played, HapticFeedbackType::Warning) << "both feel the same";
    hostFacts.canVibrate = false;
}
