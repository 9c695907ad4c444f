// The end of a dream, unless a factory that was registered earlier supports it. Grants the reward,
// and shows it in the dream's LevelCompletedView.
#pragma once
#include "IVideoMatchLevels.h"
#include "VideoMatchLevelCompletedFlow.h"

class LevelPayment;

struct NightmareServices {
    const LevelCompletedViewServices& view;
    const LevelPayment& payment;
    const IVideoMatchLevels& levels;
    IVideoMatchLevelsAssets& assets;
};

class NightmareCompletedViewController final : public IVideoMatchLevelCompletedViewController,
                                               private LevelCompletedViewController {
public:
    NightmareCompletedViewController(const NightmareServices& services, LevelPlayingContext context,
                                     std::string id)
        : LevelCompletedViewController(services.view),
          services_(services),
          context_(std::move(context)),
          id_(std::move(id)) {}

    void HandleRewards() override;
    Routine Run(ILevelCompletedSequencesFactory& sequencesFactory,
                const LevelPlayingContext& context,
                EnumeratorResult<LevelEndAction> result) override {
        return LoadAndRun(&sequencesFactory, context, std::move(result));
    }

private:
    LevelCompletedView& CreateLevelCompletedView() override;
    Routine LoadAndRun(ILevelCompletedSequencesFactory* sequencesFactory,
                       LevelPlayingContext context, EnumeratorResult<LevelEndAction> result);

    const NightmareServices services_;
    const LevelPlayingContext context_;
    const std::string id_;
    Node* original_ = nullptr;
};

class NightmaresSystem final : public IVideoMatchLevelCompletedViewControllerFactory {
public:
    NightmaresSystem(const NightmareServices& services,
                     IVideoMatchLevelCompletedViewControllerFactoryRegister& registry)
        : services_(services) {
        registry.Register(*this);
    }
    bool SupportsId(const std::string&) const override { return true; }
    std::unique_ptr<IVideoMatchLevelCompletedViewController> Create(
        const LevelPlayingContext& context, const std::string& id) override {
        return std::make_unique<NightmareCompletedViewController>(services_, context, id);
    }

private:
    const NightmareServices services_;
};
