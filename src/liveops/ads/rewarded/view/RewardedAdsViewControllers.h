// Waits until a video is ready, then puts a button for it in a view. If no video can be loaded in
// time, there is no button.
#pragma once
#include "IRewardedAdsViewController.h"
#include "engine/node/object.h"
#include "foundation/fibers/fiber.h"

class SequenceRewardedAdsWidget;
struct IInternetConnectionStatus;
struct IRewardedAdAnalytics;
struct IRewardedAdWidgetDisplayedEvents;
struct IRewardedAdsController;
struct IRewardedAdsFactory;
struct IViewPresentation;
struct ShowRewardedAdResult;

struct RewardedAdsViewServices {
    IRewardedAdsFactory& rewardedAdsFactory;
    const IInternetConnectionStatus& connectivity;
    const IRewardedAdWidgetDisplayedEvents& widgetDisplayed;
    IRewardedAdAnalytics& rewardedAdAnalytics;
    IViewPresentation& viewPresentation;
};

class RewardedAdsViewController : public IRewardedAdsViewController {
public:
    explicit RewardedAdsViewController(const RewardedAdsViewServices& services)
        : services_(services) {}

    IRewardedAdsWidget* CurrentWidget() const override { return widget_.Get(); }
    void SetupView(IRewardedAdsView& view) override;
    bool IsRunningAd() const override { return !adsFiber_.IsTerminated(); }
    Routine WaitForAnyRunningAds() override;
    void CleanUp() override;

protected:
    virtual IRewardedAdsWidget* CreateWidget(const std::string& context) = 0;
    virtual void HandleWidgetPlaced() {}
    virtual Routine HandleCompletedAd(ShowRewardedAdResult result) = 0;

    const RewardedAdsViewServices services_;
    Ref<IRewardedAdsView> view_;
    std::shared_ptr<IRewardedAdsController> rewardedAdsController_;

private:
    Routine TryEnsureAd();
    Routine RunAd();
    void OnWidgetClick();

    Ref<IRewardedAdsWidget> widget_;
    Connection widgetClicked_;
    Fiber adsFiber_, initializeAdsFiber_;
};

class SingleRewardedAdViewController : public RewardedAdsViewController {
public:
    SingleRewardedAdViewController(const RewardedAdsViewServices& services,
                                   RewardedAdsViewControllerData options)
        : RewardedAdsViewController(services), options_(options) {}

private:
    IRewardedAdsWidget* CreateWidget(const std::string& context) override;
    Routine HandleCompletedAd(ShowRewardedAdResult result) override;

    const RewardedAdsViewControllerData options_;
};

class SequenceRewardedAdsViewController : public RewardedAdsViewController {
public:
    using RewardedAdsViewController::RewardedAdsViewController;

private:
    IRewardedAdsWidget* CreateWidget(const std::string& context) override;
    void HandleWidgetPlaced() override;
    Routine HandleCompletedAd(ShowRewardedAdResult result) override;

    Ref<SequenceRewardedAdsWidget> sequenceWidget_;
};

class RewardedAdsViewControllerFactory : public IRewardedAdsViewControllerFactory {
public:
    explicit RewardedAdsViewControllerFactory(const RewardedAdsViewServices& services)
        : services_(services) {}
    std::shared_ptr<IRewardedAdsViewController> CreateForAdSequence() override {
        return std::make_shared<SequenceRewardedAdsViewController>(services_);
    }
    std::shared_ptr<IRewardedAdsViewController> CreateForSingleAd(
        RewardedAdsViewControllerData options) override {
        return std::make_shared<SingleRewardedAdViewController>(services_, options);
    }

private:
    const RewardedAdsViewServices services_;
};
