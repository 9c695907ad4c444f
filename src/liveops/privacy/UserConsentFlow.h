// Asks the player to accept the terms. If the player declines, quits the game, and asks again next
// time.
#pragma once
#include "AgeInfo.h"
#include "boot/configuration/IConfigGetter.h"
#include "ui/views/stack/GenericView.h"

struct IViewStack;

struct UserConsentView : GenericView {
    static constexpr auto path = "AgeInfoClient/UserConsentView";
    void Actions(ActionList& a) override;
    Event<> AcceptClicked, CancelClicked;
};

class UserConsentFlow : public IFlow {
public:
    UserConsentFlow(IViewStack& viewStack, EnumeratorResult<bool> acceptedResult)
        : viewStack_(viewStack), acceptedResult_(acceptedResult) {}
    Routine Run() override;

private:
    IViewStack& viewStack_;
    const EnumeratorResult<bool> acceptedResult_;
};

// Asks the same question whether an age is required or not.
class AgeInfoClientFactory : public IAgeInfoFlowFactory {
public:
    explicit AgeInfoClientFactory(IViewStack& viewStack) : viewStack_(viewStack) {}
    std::shared_ptr<IFlow> CreateAgeFlow(int, EnumeratorResult<bool> acceptedResult) override {
        return CreateConsentFlow(acceptedResult);
    }
    std::shared_ptr<IFlow> CreateConsentFlow(EnumeratorResult<bool> acceptedResult) override {
        return std::make_shared<UserConsentFlow>(viewStack_, acceptedResult);
    }

private:
    IViewStack& viewStack_;
};

class AgeInfoProvider : public AgeInfoManager::IDataProvider {
public:
    explicit AgeInfoProvider(IConfigGetter<AgeInfoConfig>& config) : config_(config) {}
    // In runs with commands or for a picture, the game only asks if --fact sets the country,
    // because the result would otherwise depend on the machine's country.
    std::shared_ptr<const AgeInfoConfig> Config() const override;
    void ShowInvalidAgeView(int) override {}

private:
    IConfigGetter<AgeInfoConfig>& config_;
};

struct AgeInfoClientSystem {
    AgeInfoClientSystem(IViewStack& viewStack, IConfigGetter<AgeInfoConfig>& config)
        : ageInfoFlowFactory(viewStack), ageInfoProvider(config) {}
    AgeInfoClientFactory ageInfoFlowFactory;
    AgeInfoProvider ageInfoProvider;
};
