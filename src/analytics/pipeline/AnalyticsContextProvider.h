// Names what the player is doing, for analytics: the class of the flow on top of the stack.
#pragma once
#include "foundation/flows/flow.h"

#include <string>

struct IAnalyticsContextProvider {
    virtual ~IAnalyticsContextProvider() = default;
    virtual std::string CreateContextString() const = 0;
};

class AnalyticsContextProvider : public IAnalyticsContextProvider {
public:
    explicit AnalyticsContextProvider(IFlowStack& flowStack);

    std::string CreateContextString() const override { return context_; }
    void SetCurrentContext(const IFlow& flow);

private:
    std::string context_ = "MainFlow";  // stays when the stack becomes empty
    Connection changed_;
};
