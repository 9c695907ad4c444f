// Shows which notices are scheduled, and plays what becomes of them.
#pragma once

class Commands;
class NoticeService;
class NotificationRepository;

struct NotificationCommands {
    NotificationCommands(Commands& commands, NotificationRepository& repository,
                         NoticeService& service);
};
