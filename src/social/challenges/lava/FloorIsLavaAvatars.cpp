/*
 * Builds the lists of faces. For a sprint, the seed comes from the run and the attempt, so the
 * same rivals can be drawn again at any time without storing them. Other lists use a fresh seed.
 */
#include "FloorIsLavaAvatars.h"

#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/Profile.h"
#include "cloud/content/AssetIdentifier.h"
#include "cloud/profiles/IProfileAvatars.h"
#include "foundation/random/random.h"
#include "social/challenges/elimination/IBattleRoyale.h"

#include <algorithm>
#include <limits>

int FloorIsLavaAvatarSeedRetriever::GetSeed() const {
    const int run = GetDeterministicHashCode(activator_.FeatureInstanceId());
    // Adds as unsigned, because a signed overflow is undefined: a hash of 2147483647 and attempt 1
    // wrap round to -2147483648.
    return int(std::uint32_t(run) + std::uint32_t(progression_.CurrentAttempt()));
}

void FloorIsLavaAvatarGenerator::AddRivals(std::vector<FloorIsLavaAvatar>& avatars, int count,
                                           IRandom& random) const {
    const auto pictures = profileAvatars_.GetAllAvatarSprites();
    if (pictures.empty()) return;
    // Draws once per rival, in order. With the same seed and pictures, a smaller count therefore
    // gives the start of the longer list. Pictures may repeat.
    for (int i = 0; i < count; ++i)
        avatars.push_back(
            {"game", pictures[std::size_t(random.Range(0, int(pictures.size())))]->id});
}

std::vector<FloorIsLavaAvatar> FloorIsLavaAvatarGenerator::GetCurrentSprintAvatars(
    int maxAvatars) const {
    // Leaves out the player. If no run is active, this is -1 and no rivals are added.
    const int rivals = progression_.NumberOfPlayersInCurrentRun() - 1;
    const Avatar& own = account_.GetProfile().Avatar;
    std::vector<FloorIsLavaAvatar> avatars{{own.Type, own.Id}};
    SeededRandom random(seeds_.GetSeed());
    AddRivals(avatars, maxAvatars > 0 ? std::min(rivals, maxAvatars) : rivals, random);
    return avatars;
}

std::vector<FloorIsLavaAvatar> FloorIsLavaAvatarGenerator::GenerateRandomAvatars(
    int avatarsNeeded) const {
    SeededRandom random(VellumRandom().Range(0, std::numeric_limits<int>::max()));
    std::vector<FloorIsLavaAvatar> avatars;
    AddRivals(avatars, avatarsNeeded, random);
    return avatars;
}
