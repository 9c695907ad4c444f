#include "SupportCommands.h"

#include "SupportNavigation.h"
#include "UserSupportIntegration.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "support/talk/SupportCloud.h"
#include "support/talk/SupportedAttachments.h"
#include "support/talk/UrlsTextParser.h"
#include "support/talk/User.h"

#include <algorithm>
#include <filesystem>

namespace support {
static void PrintLinks(const std::string& text) {
    for (const std::string& link : ParseUrls(text)) PrintLine(link);
}

SupportCommands::SupportCommands(const SupportCommandServices& services) : services_(services) {
    Commands& commands = services_.commands;
    commands.Add("Support.Write", "Sends a message to the desk, as a player does", {{"text"}},
                 [this](RestOfLine line) { return Write(std::move(line.text)); });
    commands.Add("Support.Picture", "Sends a picture from this machine to the desk", {{"file"}},
                 [this](std::string file) { return SendPicture(std::move(file)); });
    commands.Add("Support.Claim", "Claims all gifts from the desk", [this] { return Claim(); });
    commands.Add("Support.Restore",
                 "Restores the older save that the desk offers, and ends the game",
                 [this] { return Restore(); });
    commands.Add("Support.Print", "Prints the conversation with the desk, as the service has it",
                 [this] { return Print(); });
    commands.Add("Support.Links", "Prints the links that a message with this text would offer",
                 {{"text"}}, [](RestOfLine line) { PrintLinks(line.text); });
    commands.Add("Support.Catalogue",
                 "Prints all gifts that the desk can give, for content/Service/Gifts.json",
                 [this] { PrintCatalogue(); });
}

// ---------------------------------------------------------------- actions
Routine SupportCommands::Go(std::shared_ptr<SupportNavigation> navigation) const {
    co_yield Navigate(&services_.commands, &services_.viewStack, navigation);
    if (!navigation->hasReachedDesk) services_.commands.Fail("Go to the main screen first");
}

Routine SupportCommands::Write(std::string text) const {
    const auto navigation =
        std::make_shared<SupportNavigation>(SupportTask::Write, std::move(text));
    co_yield Go(navigation);
    if (navigation->hasReachedDesk && !services_.user.GetStoredMessage().empty())
        services_.commands.Fail(
            "The service can't be reached: the text is still in the message field");
}

Routine SupportCommands::SendPicture(std::string file) const {
    std::error_code fault;
    const std::string path = std::filesystem::canonical(file, fault);
    if (fault) co_return services_.commands.Fail(Format("There is no file \"{0}\"", file));
    const auto navigation = std::make_shared<SupportNavigation>(SupportTask::SendPicture, path);
    co_yield Go(navigation);
    if (!navigation->errorMessage.empty()) services_.commands.Fail(navigation->errorMessage);
}

Routine SupportCommands::Claim() const {
    const auto navigation = std::make_shared<SupportNavigation>(SupportTask::Claim);
    co_yield Go(navigation);
    if (!navigation->hasReachedDesk) co_return;
    if (!navigation->isDone) co_return services_.commands.Fail("There are no gifts to claim");
    if (!services_.conversations.GetConversation().GetUnclaimedAttachments().empty())
        services_.commands.Fail("The service can't be reached: the gifts will arrive later");
}

Routine SupportCommands::Restore() const {
    const auto navigation = std::make_shared<SupportNavigation>(SupportTask::Restore);
    co_yield Go(navigation);
    if (navigation->hasReachedDesk) services_.commands.Fail("No older save is offered");
}

// ---------------------------------------------------------------- printing
static void PrintMessage(const Message& message) {
    std::string text = message.Body;
    std::ranges::replace(text, '\n', ' ');
    PrintLine(Format("message {0} {1} {2}", message.Id, message.Sender, text));
    for (const Attachment& one : message.Attachments)
        PrintLine(
            Format("gift {0} {1} {2}", one.Name, one.Amount, one.Claimed ? "claimed" : "open"));
    if (message.Backup) PrintLine("backup " + message.Backup->State);
    for (const FileAttachment& one : message.FileAttachments) PrintLine("file " + one.FileType);
}

Routine SupportCommands::Print() const {
    co_yield services_.cloud.CheckUnread({});
    co_yield services_.cloud.GetAll({});
    PrintLine(Format("badge {0}", services_.integration.badges.Shown()));
    if (const std::string text = services_.user.GetStoredMessage(); !text.empty())
        PrintLine("unsent " + text);
    for (const Message& message : services_.conversations.GetConversation().Messages)
        PrintMessage(message);
}

void SupportCommands::PrintCatalogue() const {
    const AttachmentCatalogue all{
        DefaultSupportedAttachments(services_.gameAttachments).GetAttachmentData()};
    PrintLine(JsonSerializer::Encode(all));
}
}  // namespace support
