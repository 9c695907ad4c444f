// Plays scene records about people, one frame at a time.
#pragma once
#include "foundation/fibers/fiber.h"
#include "foundation/records/kinds.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "story/cutscenes/CoreActions.h"
#include "story/cutscenes/stage.h"

#include <algorithm>

void RegisterCharacterActionClasses();

// Call this before reading the first document.
inline void RegisterPeopleRecords() {
    static const bool registered = [] {
        RegisterCharacterActionClasses();
        Kinds<ActionData>::Add<WaitActionData>("WaitAction");
        return true;
    }();
    (void)registered;
}

// Plays records with these logics, which all get the given services.
template <class... Logics> struct PeopleScene {
    template <class... Services> explicit PeopleScene(Services&... services)
        : logics(Logics(services...)...) {
        (stage.system.logicRegistry.Register(std::get<Logics>(logics)), ...);
    }

    // The records are like "{ _type_: 'PlaceCharacter', characterId: 'Wrenna' }, …".
    void Begin(std::string records) {
        std::ranges::replace(records, '\'', '"');
        scene = stage.Scene("{ groups: [{ actions: [" + records + "] }] }");
        fiber.Start(scene->Run());
    }
    void Play(const std::string& records) {
        Begin(records);
        for (int frames = 0; fiber.Step() && frames < 100; ++frames) ++frameClock.frame;
    }

    const int records = (RegisterPeopleRecords(), 0);
    std::tuple<Logics...> logics;
    SceneStage stage;
    std::shared_ptr<Cutscene> scene;
    Fiber fiber{FiberBucket::Manual};
};
