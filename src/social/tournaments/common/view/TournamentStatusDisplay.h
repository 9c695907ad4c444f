// Covers a tournament's view while it loads, and shows what went wrong.
#pragma once
#include "engine/node/node.h"
#include "social/tournaments/common/ITournamentRequestFactory.h"

class Text;

namespace tournaments {
// The feature's texts, translated.
struct ITournamentTextProvider {
    virtual ~ITournamentTextProvider() = default;
    virtual std::string GetLocalizedErrorMessage(TournamentRequestError error) const = 0;
    virtual std::string GetLocalizedLeaderboardErrorMessage(TournamentRequestError error) const = 0;
    virtual std::string GetLocalizedRewardErrorMessage(TournamentRequestError error) const = 0;
    virtual std::string GetLocalizedAlreadyPresentedErrorMessage() const = 0;
};

enum class TournamentStatusDisplayLoadingStatus { Loading, Error, Loaded };
enum class TournamentStatusDisplayLoadingType { Leaderboard, Reward };

struct ITournamentStatusDisplay {
    virtual ~ITournamentStatusDisplay() = default;
    virtual void Initialize(const ITournamentTextProvider* textProvider, std::string tournamentId,
                            std::string tournamentBucketId) = 0;
    virtual void ReflectLoadingStatus(TournamentStatusDisplayLoadingStatus status,
                                      TournamentStatusDisplayLoadingType type,
                                      TournamentRequestError error) = 0;
    virtual void ReflectLoadingStatusAlreadyPresented() = 0;
};

class TournamentStatusDisplay : public Component, public ITournamentStatusDisplay {
public:
    void Members(MemberList& m) override;
    void Initialize(const ITournamentTextProvider* textProvider, std::string tournamentId,
                    std::string tournamentBucketId) override;
    void ReflectLoadingStatus(TournamentStatusDisplayLoadingStatus status,
                              TournamentStatusDisplayLoadingType type,
                              TournamentRequestError error) override;
    void ReflectLoadingStatusAlreadyPresented() override;
    std::string GetTournamentIdentifiersText() const;  // for customer support

private:
    void Show(bool isLoading, bool isError, const std::string& error);

    Ref<Node> loadingPivot_, errorPivot_;
    Ref<Text> errorLabel_, tournamentIdentifiersLabel_;  // the label for identifiers is optional
    std::string tournamentId_, tournamentBucketId_;
    const ITournamentTextProvider* textProvider_ = nullptr;
};
}  // namespace tournaments
