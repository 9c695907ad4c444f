/*
 * Lets calls through to the device only if the player's switch is on and the device supports them.
 */
#include "HapticFeedback.h"

#include "engine/host/facts.h"
#include "foundation/fibers/fiber_helper.h"

void HapticFeedbackDecorator::StartHapticFeedback(HapticFeedbackType type) {
    // IsDeviceSupported is false until Decorate has been called, so device_ isn't null here.
    if (settings_.IsEnabled() && IsDeviceSupported()) device_->StartHapticFeedback(type);
}

void HapticFeedbackDecorator::BlockFeedbackForSeconds(float seconds) {
    if (settings_.IsEnabled() && IsDeviceSupported()) device_->BlockFeedbackForSeconds(seconds);
}

void BuzzletHapticFeedback::BlockFeedbackForSeconds(float seconds) {
    // A running wait is neither extended nor restarted.
    if (feedbackBlocker_.IsTerminated()) feedbackBlocker_.Start(FiberHelper::Wait(seconds));
}

bool BuzzletHapticFeedback::IsDeviceSupported() const { return hostFacts.canVibrate; }
