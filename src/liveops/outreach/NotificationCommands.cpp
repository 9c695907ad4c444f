#include "NotificationCommands.h"

#include "NotificationRepository.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

NotificationCommands::NotificationCommands(Commands& commands, NotificationRepository& repository) {
    commands.Add("Notifications.Print", "All notices that are scheduled: id, time and text",
                 [&repository] {
                     for (const ScheduledNotification& one : repository.GetAll())
                         PrintLine(Format("{0} {1} {2}", one->Id,
                                          ToText(one->UtcWhen, "yyyy-MM-ddTHH:mm:ss"),
                                          one->Body.value_or("")));
                 });
}
