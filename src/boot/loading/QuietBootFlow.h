// Stands in until there is a loading screen: asks in each frame whether loading is done.
#pragma once
#include "IBootFlowFactory.h"

class QuietBootFlowFactory : public IBootFlowFactory {
public:
    std::shared_ptr<IFlow> CreateBootFlow(std::function<bool()> isLoadingComplete,
                                          ILoadingProgressTrackerRegistry&) override {
        return std::make_shared<Flow>(std::move(isLoadingComplete));
    }

private:
    struct Flow : IFlow {
        explicit Flow(std::function<bool()> done) : done(std::move(done)) {}
        Routine Run() override {
            while (!done()) co_yield NextStep;
        }
        std::function<bool()> done;
    };
};
