// One offer of more moves, from opening its view to closing it.
#pragma once
#include "MainContinueFlow.h"
#include "engine/node/object.h"

class LevelPlayingContext;
class OutOfMovesView;
struct GameItemAmount;
struct ILevelMetricsReader;
struct IRewardedAdsViewController;
struct IVisualGameboardFacade;

struct IOutOfMovesViewController {
    virtual ~IOutOfMovesViewController() = default;
    virtual Routine Run(const LevelPlayingContext& context,
                        const ILevelMetricsReader& metricsReader,
                        IVisualGameboardFacade& gameboardFacade,
                        EnumeratorResult<ContinueResult> result) = 0;
};

class OutOfMovesViewController : public IOutOfMovesViewController {
public:
    explicit OutOfMovesViewController(const OutOfMovesServices& services) : services_(services) {}
    Routine Run(const LevelPlayingContext& context, const ILevelMetricsReader& metricsReader,
                IVisualGameboardFacade& gameboardFacade,
                EnumeratorResult<ContinueResult> result) override;

private:
    void ChooseOffer(const ILevelMetricsReader& metricsReader);
    void ShowOffer(const ILevelMetricsReader& metricsReader,
                   IVisualGameboardFacade& gameboardFacade);
    Routine WaitForAnswer(LevelPlayingContext context, EnumeratorResult<ContinueResult> result);
    static void AddAdRewards(ContinueResult& result, const std::vector<GameItemAmount>& rewards);
    Routine TryContinue(EnumeratorResult<ContinueResult> result);
    void AddRewards(ContinueResult& result) const;

    const OutOfMovesServices services_;
    std::unique_ptr<IContinueCostProvider> costProvider_;
    Ref<OutOfMovesView> view_;
    std::shared_ptr<IRewardedAdsViewController> ads_;
};
