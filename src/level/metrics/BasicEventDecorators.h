// Decorators that add the player's place in the game and progress to every BasicEvent.
#pragma once
#include "analytics/events/EventDecorators.h"

struct IAnalytics;
struct IAnalyticsContextProvider;
struct IConfigurationRepository;
struct IFlowStack;
struct IMainProgressionModelWriter;

class BasicEventDecorator : public EventDecorator<BasicEvent> {
public:
    BasicEventDecorator(IAnalytics& analytics, IFlowStack& flowStack,
                        IConfigurationRepository& configuration,
                        IAnalyticsContextProvider& contextProvider);
    void Decorate(BasicEvent& event) const override;

private:
    IFlowStack& flowStack_;
    IConfigurationRepository& configuration_;
    IAnalyticsContextProvider& contextProvider_;
    Connection registered_;
};

class MainLevelsEventDecorator : public EventDecorator<BasicEvent> {
public:
    MainLevelsEventDecorator(IAnalytics& analytics, IMainProgressionModelWriter& progression);
    void Decorate(BasicEvent& event) const override;

private:
    IMainProgressionModelWriter& progression_;
    Connection registered_;
};
