#pragma once

class Commands;
struct IInbox;

struct InboxCommands {
    InboxCommands(Commands& commands, const IInbox& inbox);
};
