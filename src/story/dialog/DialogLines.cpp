/*
 * Shows one line in a pooled view and waits until it is tapped or skipped. For each action,
 * Prepare makes a controller, Run plays it, and OnSkip and IsWaiting reach it through two flags
 * that the running routine reads and writes. Listeners get DialogStarted, then DialogTyped and
 * DialogIdle if the line gets that far, and DialogEnded once. The handler given to OnExit cleans
 * up however the routine ends.
 */
#include "DialogLines.h"

#include "DialogView.h"
#include "foundation/time/clock.h"
#include "story/characters/model/Character.h"
#include "story/characters/model/ICharactersController.h"
#include "ui/languages/L.h"
#include "ui/views/effects/TypeWriterEffectRunner.h"
#include "ui/views/stack/IViewStack.h"

static constexpr float secondsUntilIdle = 2;

// ---------------------------------------------------------------- views
void DialogAssetsFactory::Prepare() {
    // Makes repeated calls harmless: preloading and each new view both come through here.
    if (pool_) return;
    pool_.emplace(TemplatePath(path), 1);
    pool_->Alloc(1);
}

DialogView& DialogAssetsFactory::CreateDialogView() {
    Prepare();
    return *pool_->Instantiate(NodeTree::Current().PersistentScene()).Find<DialogView>();
}

void DialogAssetsFactory::Destroy(DialogView& dialogView) { pool_->Destroy(&dialogView.Owner()); }

// ---------------------------------------------------------------- one line
struct DialogViewController::Line {
    DialogControllerEventContext context;
    // The first flag ends the wait, the second pairs DialogEnded with DialogStarted, and the third
    // keeps DialogTyped from being raised twice.
    bool isClicked = false, hasStarted = false, isTyped = false;
    Connection continueClicked, skipped, dialogToggled;

    void Start(DialogView& view, IDialogControllerEvents& events) {
        // A tap only raises Skipped, so a tap and a listener that raises Skipped itself end the
        // line in the same way.
        continueClicked = view.ContinueClicked.Connect([this] { context.Skipped.Raise(); });
        skipped = context.Skipped.Connect([this] { isClicked = true; });
        dialogToggled =
            context.DialogToggled.Connect([&view](bool enabled) { view.ToggleDialog(enabled); });
        hasStarted = true;
        // Raised after everything is connected, so a listener can skip the line or hide it from
        // within its handler.
        events.DialogStarted.Raise(context);
    }
    void End(IDialogControllerEvents& events) {
        // Clears the flag as it reads it. End is called at the normal end and again on exit, but
        // only the first call raises the event, and none does if the line never started.
        if (std::exchange(hasStarted, false)) events.DialogEnded.Raise();
    }
};

void DialogViewController::Write(DialogView& view, const DialogActionData& data) const {
    DialogNameTagConfig nameTag{.Position = data.NameTagPosition};
    // Without a speaker the tag's colour, name and role keep their defaults.
    if (const auto speaker = services_.charactersController.GetCharacter(data.SpeakerId)) {
        nameTag.Color = speaker->DialogTextColor();
        nameTag.Name = speaker->CharacterName();
        nameTag.Role = L::Get(speaker->CharacterRole());
    }
    view.ToggleDialog(true);  // the line before may have hidden it
    view.Set(L::Get(data.Text), nameTag.Color, nameTag);
}

Routine DialogViewController::Run(DialogViewController* self, const DialogActionData* data) {
    // A skip that came before the start means that no view is taken from the pool.
    if (self->isSkipped_) co_return;
    // Copied so that the handler for the exit doesn't need the controller.
    const DialogServices s = self->services_;
    const Ref<DialogView> view(s.assets.CreateDialogView());
    self->Write(*view, *data);
    const auto line = std::make_shared<Line>();
    line->context.SpeakerId = data->SpeakerId;
    line->context.Text = data->Text;
    line->context.Version = data->Version;
    // Also called if the scene is cut short, because the line mustn't cover the game then.
    co_yield OnExit([s, view, line] {
        line->End(s.events);
        // The view may already be gone, and then there is nothing to give back. Otherwise it
        // leaves the stack before it returns to the pool, where the next line can take it.
        if (!view) return;
        s.viewStack.RemoveView(*view);
        s.assets.Destroy(*view);
    });
    co_yield s.viewStack.PushView(Ref<IView>(view), Animate::Yes);
    // The view can vanish while it opens; DialogStarted isn't raised then.
    if (!view) co_return;

    line->Start(*view, s.events);
    for (float left = secondsUntilIdle; view && !line->isClicked && !self->isSkipped_;) {
        if (view->SpeechTypeWriter().IsDone() && !std::exchange(line->isTyped, true))
            s.events.DialogTyped.Raise();
        // Time counts only while the typewriter isn't running. With steps of 0.5 seconds, four of
        // them use up the 2 seconds and the fifth marks the line as idle. That doesn't end it: the
        // loop still waits for a tap or a skip.
        if (!line->context.IsIdle && !view->SpeechTypeWriter().IsRunning()) {
            if (left > 0) {
                left -= frameClock.step;
            } else {
                line->context.IsIdle = self->isIdle_ = true;
                s.events.DialogIdle.Raise();
            }
        }
        co_yield NextStep;
    }
    // Reset before the view closes, so that IsWaiting is no longer true during the animation.
    self->isIdle_ = false;
    line->End(s.events);
    if (view) co_yield s.viewStack.PopView(Ref<IView>(view), Animate::Yes);
}

// ---------------------------------------------------------------- in scenes
Routine DialogActionLogic::PreloadAssets(const DialogActionData&, ActionRun&) {
    services_.assets.Prepare();
    co_return;
}

Routine DialogActionLogic::Prepare(const DialogActionData&, ActionRun& run) {
    // Kept in the state of the run because the routine holds a plain pointer to the controller,
    // which must outlive it.
    run.State<Controller>() = std::make_unique<DialogViewController>(services_);
    co_return;
}

Routine DialogActionLogic::Run(const DialogActionData& data, ActionRun& run) {
    if (run.isSkipping) co_return;
    if (const Controller& controller = run.State<Controller>())
        co_yield controller->RunDialog(data);
}

void DialogActionLogic::OnSkip(const DialogActionData&, ActionRun& run) {
    // Only sets a flag. The loop sees it at its next step and closes the line in the usual way,
    // with DialogEnded.
    if (const Controller& controller = run.State<Controller>()) controller->Skip();
}

bool DialogActionLogic::IsWaiting(const DialogActionData&, ActionRun& run) {
    const Controller& controller = run.State<Controller>();
    return controller && controller->IsIdle();
}
