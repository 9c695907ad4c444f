// The data of one level session, for everything around it. Details are stored by type. In a main
// level these are:
//   AttemptTimeClock                              from the start
//   GameboardGetter, ILevelInfo                   once the level is loaded
//   ILevelPlayStateReader, ILevelMetricsReader,
//   LevelEndActionResult                          when SessionStarted is raised
#pragma once
#include "LevelPlayingContext.h"
#include "boot/di/TypeId.h"

#include <memory>
#include <type_traits>

struct ILevelSessionData {
    virtual ~ILevelSessionData() = default;
    virtual const std::string& SessionId() const = 0;  // always the id of the latest session
    virtual bool CompletedLevel() const = 0;
    // "any.any.any" until the level is loaded.
    virtual const LevelPlayingContext& Context() const = 0;

    // T is the type under which the data was added, which is often an interface. Null if there
    // is none.
    template <class T> T* GetCustomData() const {
        return static_cast<T*>(FindCustomData(TypeId::Of<T>()));
    }

protected:
    virtual void* FindCustomData(TypeId type) const = 0;
};

struct ILevelSessionDataWriter : ILevelSessionData {
    virtual void SetCompletedStatus(bool isCompleted) = 0;
    virtual void SetContext(LevelPlayingContext context) = 0;

    // Name the type explicitly: AddCustomData<ILevelInfo>(info). Throws if there is already one.
    template <class T> void AddCustomData(std::shared_ptr<std::type_identity_t<T>> data) {
        StoreCustomData(TypeId::Of<T>(), std::move(data));
    }

protected:
    virtual void StoreCustomData(TypeId type, std::shared_ptr<void> data) = 0;
};
