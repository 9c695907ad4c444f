// Shows which notices are scheduled.
#pragma once

class Commands;
class NotificationRepository;

struct NotificationCommands {
    NotificationCommands(Commands& commands, NotificationRepository& repository);
};
