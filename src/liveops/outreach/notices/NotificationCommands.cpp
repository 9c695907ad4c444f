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
                 "Lists the scheduled notifications: id, time (UTC) and text",
                 [&repository] { PrintNotices(repository); });
    const auto ids = [&repository] {
        std::vector<std::string> all;
        for (const ScheduledNotification& one : repository.GetAll()) all.push_back(one->Id);
        return all;
    };
    commands.Add("Notifications.Show",
                 "Makes a scheduled notification due now, and prints whether the desktop showed it "
                 "or only the game was notified",
                 {{"id", ids}}, [&commands, &repository, &service](const std::string& id) {
                     const ScheduledNotification known = repository.GetById(id);
                     const auto went = service.DeliverNow(id);
                     if (!known || !went)
                         return commands.Fail(Format("No notification \"{0}\" is scheduled", id));
                     repository.Remove(known);
                     PrintLine(*went == INoticeBoard::DeliveryTarget::Desktop ? "desktop" : "game");
                 });
    commands.Add("Notifications.Open",
                 "Simulates that the player has opened the game with this notification",
                 {{"id", ids}}, [&commands, &repository, &service](const std::string& id) {
                     if (!repository.GetById(id))
                         return commands.Fail(Format("No notification \"{0}\" is scheduled", id));
                     service.OpenFromNotice(id);
                 });
}
