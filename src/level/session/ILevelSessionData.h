// One visit to a level, as everybody around it sees it. What else there is to know lies in it by
// type; in a main level:
//   AttemptTimeClock                              from the start
//   GameboardGetter, ILevelInfo                   since the level is loaded
//   ILevelPlayStateReader, ILevelMetricsReader,
//   LevelEndActionResult                          when SessionStarted is raised
#pragma once
#include "LevelPlayingContext.h"
#include "boot/di/TypeId.h"

#include <memory>
#include <type_traits>

struct ILevelSessionData {
    virtual ~ILevelSessionData() = default;
    virtual const std::string& SessionId() const = 0;  // of the latest session, whichever this is
    virtual bool CompletedLevel() const = 0;
    virtual const LevelPlayingContext& Context()
        const = 0;  // three times "any" before it is loaded

    // By the type under which it was added, which is often an interface. Null when there is none.
    template <class T> T* GetCustomData() const {
        return static_cast<T*>(FindCustomData(TypeId::Of<T>()));
    }

protected:
    virtual void* FindCustomData(TypeId type) const = 0;
};

struct ILevelSessionDataWriter : ILevelSessionData {
    virtual void SetCompletedStatus(bool isCompleted) = 0;
    virtual void SetContext(LevelPlayingContext context) = 0;

    // Throws when there is one of this type: AddCustomData<ILevelInfo>(info).
    template <class T> void AddCustomData(std::shared_ptr<std::type_identity_t<T>> data) {
        KeepCustomData(TypeId::Of<T>(), std::move(data));
    }

protected:
    virtual void KeepCustomData(TypeId type, std::shared_ptr<void> data) = 0;
};
