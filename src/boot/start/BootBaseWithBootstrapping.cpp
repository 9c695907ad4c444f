#include "BootBaseWithBootstrapping.h"

#include "BootResultEvent.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

Routine BootBaseWithBootstrapping::Boot() {
    buildResults_ =
        automaticBootstrapper_.Boot([this](float progress) { OnBootProgress(progress); });
    auto& events = GetBuildResult<IApplicationLifeCycleEvents>();
    ManagerRepository repository;
    co_yield RegisterManagers(events);
    repository.SetupManagers();
    events.BootWasCompleted();
    GetBuildResult<IAnalytics>().LogEvent(
        BootResultEvent(events.DidCompleteBootstrappingPreviousSession()));
}

void* BootBaseWithBootstrapping::Find(TypeId type) const {
    for (const BuildResult& result : buildResults_)
        if (result.views.front().type == type) return result.views.front().object;
    throw std::runtime_error("Could not find build result of type " + std::string(type.FullName()));
}

void BootBaseWithBootstrapping::Register(TypeId type) const {
    std::vector<const BuildResult*> found;
    for (const BuildResult& result : buildResults_) {
        if (result.views.front().type == type) {
            found = {&result};
            break;
        }
        if (std::ranges::count(result.views, type, &BuildResult::View::type))
            found.push_back(&result);
    }
    if (found.empty())
        throw std::runtime_error(
            Format("{0} does not exist as a build result. Are you sure you are building all the "
                   "required composers?",
                   type.FullName()));
    if (found.size() > 1)
        throw std::runtime_error(
            Format("{0} has several build results. This is not allowed. Figure out why more than "
                   "one build results exists for this type.",
                   type.FullName()));
    const BuildResult& result = *found.front();
    const BuildResult::View& own = result.views.front();
    ManagerRepository::Add(type,
                           std::ranges::find(result.views, type, &BuildResult::View::type)->object,
                           result.manager);
    // Passes null, so that the manager is only notified once.
    if (own.type != type) ManagerRepository::Add(own.type, own.object, nullptr);
}
