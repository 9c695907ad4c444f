#include "NotificationCommands.h"

#include "NoticeService.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "liveops/outreach/NotificationRepository.h"

static void PrintNotices(NotificationRepository& repository) {
    for (const ScheduledNotification& one : repository.GetAll())
        PrintLine(Format("{0} {1} {2}", one->Id, ToText(one->UtcWhen, "yyyy-MM-ddTHH:mm:ss"),
                         one->Body.value_or("")));
}

NotificationCommands::NotificationCommands(Commands& commands, NotificationRepository& repository,
                                           NoticeService& service) {
    commands.Add("Notifications.Print",
                 "All notices that are scheduled: id, time (universal) and text",
                 [&repository] { PrintNotices(repository); });
    const auto ids = [&repository] {
        std::vector<std::string> all;
        for (const ScheduledNotification& one : repository.GetAll()) all.push_back(one->Id);
        return all;
    };
    commands.Add("Notifications.Show",
                 "A scheduled notice is due now; tells who heard it: the desktop, or only the game",
                 {{"id", ids}}, [&commands, &repository, &service](const std::string& id) {
                     const ScheduledNotification known = repository.GetById(id);
                     const auto went = service.RingNow(id);
                     if (!known || !went)
                         return commands.Fail(Format("No notice \"{0}\" is scheduled", id));
                     repository.Remove(known);
                     PrintLine(*went == INoticeBoard::Went::Desktop ? "desktop" : "game");
                 });
    commands.Add("Notifications.Open", "As if the game had been opened through this notice",
                 {{"id", ids}}, [&commands, &repository, &service](const std::string& id) {
                     if (!repository.GetById(id))
                         return commands.Fail(Format("No notice \"{0}\" is scheduled", id));
                     service.OpenThrough(id);
                 });
}
