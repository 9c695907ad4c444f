// What rooms show on the screen of a won level. Each adds its own in its Register.cpp:
//
//   AddToWonLevel<PieceProgressSequence, IPieceProgressionController>(c);
//
// A new one is made for each screen, with the services that are named. One with rewards joins the
// first sequence; all others follow it. LevelCompletedSequences.cpp has the order. Who isn't named
// there comes last, or behind somebody:
//
//   AddToWonLevelAfter<"LevelRewardsSequence", WeatherSequence, IWeather>(c);
#pragma once
#include "ILevelCompletedSequence.h"
#include "boot/di/Container.h"

#include <functional>

struct LevelCompletedEntry {
    std::string_view name, after;  // classes; the second one may be empty
    std::function<std::unique_ptr<ILevelCompletedSequence>()> create;
};

struct ILevelCompletedSequencesRegistry {
    virtual ~ILevelCompletedSequencesRegistry() = default;
    virtual void Register(LevelCompletedEntry entry) = 0;
};

template <InjectionLabel after, class Sequence, class... Needs> struct AddedToWonLevel {
    explicit AddedToWonLevel(ILevelCompletedSequencesRegistry& registry, Needs&... needs) {
        registry.Register({TypeId::Of<Sequence>().Name(), after.text,
                           [&needs...] { return std::make_unique<Sequence>(needs...); }});
    }
};

template <InjectionLabel after, class Sequence, class... Needs>
void AddToWonLevelAfter(Container& c) {
    c.AddClass<AddedToWonLevel<after, Sequence, Needs...>, ILevelCompletedSequencesRegistry,
               Needs...>(TypeId::Of<Sequence>().Name());
}

template <class Sequence, class... Needs> void AddToWonLevel(Container& c) {
    AddToWonLevelAfter<"", Sequence, Needs...>(c);
}
