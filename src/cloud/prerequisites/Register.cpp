#include "PrerequisitesFacade.h"
#include "UrlCacher.h"
#include "UrlCachingEvents.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/di/Container.h"
#include "foundation/console/commands.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"

namespace {
class UrlCachingCommands {
public:
    UrlCachingCommands(Commands& commands, UrlCachingPrerequisiteResolver& resolver)
        : commands_(commands), cacher_(*resolver.cacher) {
        commands.Add("Web.Keep", "Fetches a file into the cache, as offers do, unless it's there",
                     {{"address"}}, [this](std::string address) { return Keep(address); });
    }

private:
    Routine Keep(std::string address) {
        const EnumeratorResult<bool> success;
        if (!UrlInfo::IsValidUrl(address))
            co_return commands_.Fail("The address must begin with https://, unlike \"" + address +
                                     "\"");
        co_yield cacher_.Cache(address, success);
        const std::string path = cacher_.GetCachePath(address);
        const auto bytes = FileSystem::ReadAllBytes(path);
        if (!success || !bytes) co_return commands_.Fail("\"" + address + "\" couldn't be fetched");
        PrintLine(Format("{0} {1}", path.substr(path.rfind('/') + 1), int(bytes->size())));
    }

    Commands& commands_;
    IUrlCacher& cacher_;
};
}  // namespace

void RegisterPrerequisites(Container& c) {
    c.AddClass<PrerequisitesFacade>("PrerequisitesSystemBuilder").As<IPrerequisites>();
    c.AddClass<UrlCacherFactory, IAnalytics>("UrlCachingSystemBuilder").As<IUrlCacherFactory>();
    c.AddClass<UrlCachingPrerequisiteResolver, IUrlCacherFactory, IPrerequisites>(
         "UrlCachingPrerequisiteResolver")
        .As<UrlCachingPrerequisiteResolver>();
    c.AddClass<UrlCachingCommands, Commands, UrlCachingPrerequisiteResolver>("UrlCachingCommands");
}

void RegisterUrlCachingEvents() { AddUrlCachingEvents(EventClasses::All()); }
