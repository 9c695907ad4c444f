// The faces of those who play. The rivals are made up: the same ones for the whole sprint, others
// for the next. Of a field that has shrunk the first ones are left.
#pragma once
#include <string>
#include <vector>

struct IAccount;
struct IBattleRoyaleActivator;
struct IBattleRoyaleProgression;
struct IProfileAvatars;
struct IRandom;

struct FloorIsLavaAvatar {
    std::string ImageType, ImageId;  // as IUserImagesUpdater takes them
    bool operator==(const FloorIsLavaAvatar&) const = default;
};

struct IFloorIsLavaAvatarGenerator {
    virtual ~IFloorIsLavaAvatarGenerator() = default;
    // The player, then so many rivals at most; 0: all of them.
    virtual std::vector<FloorIsLavaAvatar> GetCurrentSprintAvatars(int maxAvatars) const = 0;
    virtual std::vector<FloorIsLavaAvatar> GenerateRandomAvatars(int avatarsNeeded) const = 0;
};

// A number for each sprint, the same whenever it is asked for.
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
