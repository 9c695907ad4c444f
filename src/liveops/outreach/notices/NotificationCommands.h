// Commands that list the scheduled notifications, and simulate that one is due or clicked.
#pragma once

class Commands;
class NoticeService;
class NotificationRepository;

struct NotificationCommands {
    NotificationCommands(Commands& commands, NotificationRepository& repository,
                         NoticeService& service);
};
