#pragma once
#include "FullScreenVideoActionData.h"
#include "story/actions/ActionLogic.h"

struct IFullScreenVideoClientViewControllerFactory;

class FullScreenVideoActionLogic final : public ActionLogic<FullScreenVideoActionData> {
public:
    explicit FullScreenVideoActionLogic(
        IFullScreenVideoClientViewControllerFactory& clientViewControllerFactory)
        : clientViewControllerFactory_(clientViewControllerFactory) {}

    Routine Run(const FullScreenVideoActionData& data, ActionRun& run) override;
    void OnSkip(const FullScreenVideoActionData&, ActionRun& run) override {
        run.State<Film>().isSkipped = true;
    }

private:
    struct Film {
        bool isSkipped = false;
    };
    IFullScreenVideoClientViewControllerFactory& clientViewControllerFactory_;
};
