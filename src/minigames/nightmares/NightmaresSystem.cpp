#include "NightmaresSystem.h"

#include "CopyOfTemplate.h"
#include "IVideoMatchLevels.h"
#include "level/end/LevelPayment.h"

// Called in the frame in which the dream is marked as played, but before that, because the dream
// only pays until then.
void NightmareCompletedViewController::HandleRewards() {
    if (!services_.levels.PaysReward(id_)) return;
    services_.payment.GiveBaseRewards(context_);
    services_.payment.Multiply(context_);
}

LevelCompletedView& NightmareCompletedViewController::CreateLevelCompletedView() {
    return *CopyOfTemplate<LevelCompletedView>(original_);
}

Routine NightmareCompletedViewController::LoadAndRun(
    ILevelCompletedSequencesFactory* sequencesFactory, LevelPlayingContext context,
    EnumeratorResult<LevelEndAction> result) {
    result.value = LevelEndAction::Home;
    EnumeratorResult<Node*> original;
    co_yield services_.assets.LoadTemplate(VideoMatchLevelTemplate::LevelCompletedView, original);
    original_ = original;
    if (original_ && original_->Find<LevelCompletedView>())
        co_yield LevelCompletedViewController::Run(*sequencesFactory, context, result);
}
