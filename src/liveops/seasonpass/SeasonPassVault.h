// Points beyond the last stage fill a vault, which pays at the end of the season. It has no state
// of its own, because everything follows from the points.
#pragma once
#include "ISeasonPassRewards.h"
#include "SeasonPassClientConfig.h"

struct ISeasonPassPointsReader;
struct ISeasonPassPurchaser;
struct ISeasonPassSetupRetriever;
template <class T> struct IConfigGetter;

struct ISeasonPassVault {
    virtual ~ISeasonPassVault() = default;
    virtual SeasonPassVaultSetup Setup() const = 0;
    virtual bool IsEnabled() const = 0;
    virtual bool IsReached() const = 0;  // the last stage is reached
    virtual bool CanClaim() const = 0;   // the player has the pass
    virtual bool IsFull() const = 0;
    virtual int GetVaultFillAmount() const = 0;
    virtual int GetCurrentStageProgress() const = 0;  // points towards the next step
};

class SeasonPassVault : public ISeasonPassVault, public ISeasonPassExtraRewards {
public:
    SeasonPassVault(const ISeasonPassPointsReader& points,
                    const IConfigGetter<SeasonPassClientConfig>& config,
                    const ISeasonPassSetupRetriever& setups, const ISeasonPassPurchaser& purchaser)
        : points_(points), config_(config), setups_(setups), purchaser_(purchaser) {}

    SeasonPassVaultSetup Setup() const override;
    bool IsEnabled() const override;
    bool IsReached() const override;
    bool CanClaim() const override;
    bool IsFull() const override;
    int GetVaultFillAmount() const override;
    int GetCurrentStageProgress() const override;
    // Only a full vault pays, and only if the player has the pass.
    std::vector<GameItemAmount> GetExtraRewards() const override;

private:
    int GetPointsOverLastStage() const;  // below 0 before the last stage

    const ISeasonPassPointsReader& points_;
    const IConfigGetter<SeasonPassClientConfig>& config_;
    const ISeasonPassSetupRetriever& setups_;
    const ISeasonPassPurchaser& purchaser_;
};
