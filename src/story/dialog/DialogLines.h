// Shows the lines that people say in scenes. Each line has a view of its own.
#pragma once
#include "DialogActionData.h"
#include "IDialogControllerEvents.h"
#include "story/actions/ActionLogic.h"
#include "ui/views/widgets/GameObjectPool.h"

#include <optional>

class DialogView;
struct ICharactersController;
struct IViewStack;

class DialogAssetsFactory {
public:
    static constexpr const char* path = "Dialog/DialogView";
    void Prepare();  // creates two views before the first line
    DialogView& CreateDialogView();
    void Destroy(DialogView& dialogView);  // returns it to the pool

private:
    std::optional<GameObjectPool> pool_;
};

struct DialogServices {
    DialogAssetsFactory& assets;
    IViewStack& viewStack;
    const ICharactersController& charactersController;
    IDialogControllerEvents& events;
};

// Shows one line, once. Must outlive its routine.
class DialogViewController {
public:
    explicit DialogViewController(const DialogServices& services) : services_(services) {}
    Routine RunDialog(const DialogActionData& data) { return Run(this, &data); }
    void Skip() { isSkipped_ = true; }
    // True once the text has been complete for a while, without a touch.
    bool IsIdle() const { return isIdle_; }

private:
    struct Line;
    static Routine Run(DialogViewController* self, const DialogActionData* data);
    void Write(DialogView& view, const DialogActionData& data) const;

    const DialogServices services_;
    bool isSkipped_ = false, isIdle_ = false;
};

class DialogActionLogic final : public ActionLogic<DialogActionData> {
public:
    explicit DialogActionLogic(const DialogServices& services) : services_(services) {}
    Routine PreloadAssets(const DialogActionData& data, ActionRun& run) override;
    Routine Prepare(const DialogActionData& data, ActionRun& run) override;
    Routine Run(const DialogActionData& data, ActionRun& run) override;
    void OnSkip(const DialogActionData& data, ActionRun& run) override;
    bool IsWaiting(const DialogActionData& data, ActionRun& run) override;

private:
    using Controller = std::unique_ptr<DialogViewController>;
    const DialogServices services_;
};

struct DialogSystem {
    DialogSystem(IViewStack& viewStack, ICharactersController& charactersController)
        : services{assets_, viewStack, charactersController, events} {}

private:
    DialogAssetsFactory assets_;

public:
    IDialogControllerEvents events;
    DialogServices services;
};
