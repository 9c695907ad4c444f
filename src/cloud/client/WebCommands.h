#pragma once

class Commands;
struct IKorvaneRequest;

struct WebCommands {
    WebCommands(Commands& commands, IKorvaneRequest& requests);
};
