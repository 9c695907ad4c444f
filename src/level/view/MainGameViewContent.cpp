/*
 * Supplies what surrounds a main level's board and what lies behind it, and creates both through a
 * factory. New content starts out under the persistent scene; the background is then moved to its
 * final parent by AttachToParent, faded by AnimateOut and destroyed by CleanUp. Steps with nothing
 * to do still return a routine, which finishes at once, so callers can wait for them like for
 * others.
 */
#include "MainGameViewContent.h"

#include "StretchOver.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/graphic.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/views/effects/UIFadeUtility.h"
#include "ui/views/elements/ElementIds.h"
#include "ui/views/elements/IViewElements.h"

// ---------------------------------------------------------------- around the board
void MainGameViewContent::Members(MemberList& m) { m("root", root_); }

Routine MainGameViewContent::AnimateBeginning(IViewElementsAnimator&, IViewElementsAnimator&) {
    co_return;
}

// Takes the board away as well, because the view that covers it now may close before the board
// does.
Routine MainGameViewContent::AnimateEnd(IViewElementsAnimator& gameViewAnimator,
                                        IViewElementsAnimator& gameboardViewAnimator) {
    // The two elements belong to different animators: the goals panel to the game view, the scaler
    // to the board's view.
    return FiberHelper::RunParallel(
        {gameViewAnimator.RunAnimateElementOut(std::string(ElementIds::GoalsPanel)),
         gameboardViewAnimator.RunAnimateElementOut(
             std::string(GameboardElementIds::GameboardScaler))});
}

Routine MainGameViewContent::CleanUp() { co_return; }

// ---------------------------------------------------------------- behind the board
void MainGameViewContentBackground::Members(MemberList& m) {
    m("root", root_);
    m("background", background_);
}

// Also takes over the parent's layer, and resets position and scale, so values set before this
// call are lost.
void MainGameViewContentBackground::AttachToParent(Node& parent) { MoveAndFill(*root_, parent); }

Routine MainGameViewContentBackground::WaitUntilLoaded() { co_return; }

Routine MainGameViewContentBackground::AnimateOut() {
    constexpr float seconds = 0.3f;
    // Goes from opaque to transparent in 0.3 seconds. The node itself stays until CleanUp.
    return UIFadeUtility::FadeAlpha(background_, 1, 0, seconds);
}

Routine MainGameViewContentBackground::CleanUp() {
    // Destroys the node that this component sits on, so AnimateOut must have finished by then: it
    // still uses background_.
    Owner().Destroy();
    co_return;
}

// ---------------------------------------------------------------- the factory
Routine MainGameViewContentFactory::WaitForContentToBeLoaded(LevelPlayingContext,
                                                             EnumeratorResult<bool> loadSucceded) {
    // A routine returns no value itself, so the answer travels through the result parameter and
    // must be set before the end.
    loadSucceded.value = true;
    co_return;
}

Routine MainGameViewContentFactory::CreateViewContent(
    LevelPlayingContext, EnumeratorResult<Ref<IGameViewContent>> result) {
    result.value = Assets::Create<MainGameViewContent>("MainGameViewContent/MainGameViewContent",
                                                       NodeTree::Current().PersistentScene());
    co_return;
}

Routine MainGameViewContentFactory::CreateBackgroundContent(
    LevelPlayingContext, EnumeratorResult<Ref<IGameViewBackgroundContent>> result) {
    result.value = Assets::Create<MainGameViewContentBackground>(
        "MainGameViewContent/MainGameViewContentBackground", NodeTree::Current().PersistentScene());
    co_return;
}
