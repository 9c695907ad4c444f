/*
 * Holds the registered providers and requirements of full-screen ads and the routines that show
 * one. The lists keep plain pointers, and storage and analytics are references, so all of these
 * must live as long as the presenter is used. Providers and requirements have to be registered
 * before a request or a show can take them into account.
 */
#pragma once
#include "IInterstitialPresenter.h"

#include <vector>

class InterstitialStorage;
struct IInterstitialAnalytics;

class InterstitialPresenter : public IInterstitialPresenter,
                              public IInterstitialPresenterDataProvider,
                              public IInterstitialEvents {
public:
    InterstitialPresenter(InterstitialStorage& storage, IInterstitialAnalytics& analytics)
        : storage_(storage), interstitialAnalytics_(analytics) {}

    void Register(IInterstitialProvider& provider) override;
    bool IsInterstitialAvailable() const override;
    bool IsInterstitialAvailableForProvider(std::string_view providerName) const override;
    void RegisterRequirement(const IInterstitialRequirement& requirement) override {
        // Duplicates aren't checked for; a requirement registered twice is just tested twice.
        interstitialRequirements_.push_back(&requirement);
    }
    void RequestInterstitial() override;
    Routine ShowInterstitial() override;
    bool InterstitialRequirementsAreMet() const override;
    Routine FetchAndShowInterstitial(int timeoutSeconds) override;
    int TotalInterstitialsShown() const override;

private:
    IInterstitialProvider* FindProviderWithInterstitial() const;
    // The provider must not be null; ShowInterstitial checks that first.
    Routine Show(IInterstitialProvider* provider);

    InterstitialStorage& storage_;
    IInterstitialAnalytics& interstitialAnalytics_;
    std::vector<IInterstitialProvider*> providers_;  // highest priority first
    std::vector<const IInterstitialRequirement*> interstitialRequirements_;
};
