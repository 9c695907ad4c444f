// The players' faces. The rivals are made up: they stay the same for a whole sprint, and change
// with the next one. When players drop out, the first ones in the list stay.
#pragma once
#include <string>
#include <vector>

struct IAccount;
struct IBattleRoyaleActivator;
struct IBattleRoyaleProgression;
struct IProfileAvatars;
struct IRandom;

struct FloorIsLavaAvatar {
    std::string ImageType, ImageId;  // as expected by IUserImagesUpdater
    bool operator==(const FloorIsLavaAvatar&) const = default;
};

struct IFloorIsLavaAvatarGenerator {
    virtual ~IFloorIsLavaAvatarGenerator() = default;
    // The player, followed by at most maxAvatars rivals; 0: no limit.
    virtual std::vector<FloorIsLavaAvatar> GetCurrentSprintAvatars(int maxAvatars) const = 0;
    virtual std::vector<FloorIsLavaAvatar> GenerateRandomAvatars(int avatarsNeeded) const = 0;
};

// Returns a number that stays the same for a whole sprint.
class FloorIsLavaAvatarSeedRetriever {
public:
    FloorIsLavaAvatarSeedRetriever(const IBattleRoyaleActivator& activator,
                                   const IBattleRoyaleProgression& progression)
        : activator_(activator), progression_(progression) {}
    int GetSeed() const;

private:
    const IBattleRoyaleActivator& activator_;
    const IBattleRoyaleProgression& progression_;
};

class FloorIsLavaAvatarGenerator : public IFloorIsLavaAvatarGenerator {
public:
    FloorIsLavaAvatarGenerator(const IAccount& account, const IProfileAvatars& profileAvatars,
                               const IBattleRoyaleProgression& progression,
                               const FloorIsLavaAvatarSeedRetriever& seeds)
        : account_(account),
          profileAvatars_(profileAvatars),
          progression_(progression),
          seeds_(seeds) {}
    std::vector<FloorIsLavaAvatar> GetCurrentSprintAvatars(int maxAvatars) const override;
    std::vector<FloorIsLavaAvatar> GenerateRandomAvatars(int avatarsNeeded) const override;

private:
    void AddRivals(std::vector<FloorIsLavaAvatar>& avatars, int count, IRandom& random) const;

    const IAccount& account_;
    const IProfileAvatars& profileAvatars_;
    const IBattleRoyaleProgression& progression_;
    const FloorIsLavaAvatarSeedRetriever& seeds_;
};
