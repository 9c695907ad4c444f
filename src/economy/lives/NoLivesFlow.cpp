#include "NoLivesFlow.h"

#include "ILivesManager.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "ui/toolkit/languages/L.h"
#include "ui/toolkit/languages/TimeFormattingUtility.h"

namespace {
struct NoLivesFlow : ILivesFlow {
    NoLivesFlow(ILivesManager& lives, std::unique_ptr<IBasicDialogViewController> dialog)
        : lives(lives), dialog(std::move(dialog)) {}

    Routine Run() override {
        dialog->ShowView(
            L::Get("No lives left"),
            Format(L::Get("The next one comes in {0}."),
                   TimeFormattingUtility::GetShorthandTime(lives.GetRegenerationTimeLeft())),
            L::Get("Ok"), "");
        return FiberHelper::RunWhile(dialog->WaitForResultAndClose({}),
                                     [this] { return lives.IsOutOfLives(); });
    }
    void CloseViewAfterRefill() override {}

    const ILivesManager& lives;
    const std::unique_ptr<IBasicDialogViewController> dialog;
};
}  // namespace

std::shared_ptr<ILivesFlow> NoLivesFlowFactory::Create() {
    return std::make_shared<NoLivesFlow>(lives_, dialogs_.CreateBasicDialogViewController());
}
