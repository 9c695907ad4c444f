/*
 * Creates one constant object per booster type on first use, and finds a booster by walking that
 * list and comparing ids. The ids and the names are copied once from the same list, so the same
 * index fits both. Everything here is held in function-local statics, so the pointers and
 * references that are handed out stay valid until the program shuts down.
 */
#include "BoosterRegistry.h"

#include "BoosterTypes.h"

#include <tuple>

template <class... Types> static std::vector<const IBoardBooster*> GetInstances() {
    static const std::tuple<Types...> boosters;
    // Picks each object by its type, so a type that is listed twice doesn't compile.
    return {&std::get<Types>(boosters)...};
}

// The developers' panels list the boosters in this order.
static const std::vector<const IBoardBooster*>& AllBoosters() {
    static const auto all =
        GetInstances<BoosterHitSingle, BoosterHitRow, BoosterHitColumn, BoosterShuffle,
                     BoosterSpawnRocket, BoosterSpawnBomb, BoosterSpawnMagic, BoosterSpawnSeeker,
                     BoosterDoubleMagic, BoosterDoubleSeeker, BoosterMovesMinus, BoosterMovesAdd>();
    return all;
}

const IBoardBooster* BoosterRegistry::TryGetBooster(std::string_view id) {
    for (const IBoardBooster* const booster : AllBoosters())
        if (booster->Id() == id) return booster;
    return nullptr;
}

static std::vector<std::string> TextsOf(std::string_view (IBoardBooster::*text)() const) {
    std::vector<std::string> texts;
    for (const IBoardBooster* const booster : AllBoosters()) texts.emplace_back((booster->*text)());
    return texts;
}

const std::vector<std::string>& BoosterRegistry::BoosterIds() {
    static const std::vector<std::string> ids = TextsOf(&IBoardBooster::Id);
    return ids;
}

const std::vector<std::string>& BoosterRegistry::BoosterNames() {
    static const std::vector<std::string> names = TextsOf(&IBoardBooster::Name);
    return names;
}
