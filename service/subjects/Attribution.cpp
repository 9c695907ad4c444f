// Plays the part of a company that measures where players come from: receives events from the game,
// and counts clicks on advertisements.
#include "engine/files/roots.h"
#include "foundation/text/format.h"
#include "foundation/text/links.h"
#include "liveops/outreach/attribution/ServedAttribution.h"
#include "persistence/store/InstallationSecrets.h"
#include "service/Page.h"
#include "service/Subject.h"

namespace {
// How valuable a player is to a campaign: the number of their purchases, 63 at most.
std::string ConversionValueOf(const std::string& device, Database& data) {
    return data
        .Query(
            "SELECT min(coalesce(sum(count), 0), 63) FROM attribution WHERE device = ? AND event = "
            "'purchase'",
            device)[0][0]
        .AsText();
}

// Recognises purchases that were already reported. A game that was killed may report a purchase
// again.
bool IsKnownPurchase(const AttributionMessage& message, const std::string& device, Database& data) {
    const auto bought =
        JsonSerializer::Decode<InAppPurchaseDTO>(message.value, JsonSerializer::Strict);
    if (!bought || bought->TransactionId.empty()) return false;
    const std::string &event = message.name, &id = bought->TransactionId;
    if (!data.Query("SELECT 1 FROM purchases_heard WHERE event = ? AND id = ?", event, id).empty())
        return true;
    data.Execute("INSERT INTO purchases_heard VALUES (?, ?, ?)", event, id, device);
    return false;
}

ServiceAnswer RecordEvent(const ServiceRequest& request, const std::string& configuration,
                          Database& data) {
    const auto secrets = InstallationSecrets::Read(configuration);
    if (!secrets || secrets->ATTRIBRA_API_SECRET.empty() ||
        request.Header(AttributionMessage::keyHeader) != secrets->ATTRIBRA_API_KEY ||
        request.Header(AttributionMessage::signatureHeader) !=
            AttributionMessage::Signature(secrets->ATTRIBRA_API_SECRET, request.body))
        return {403, "The signature is wrong"};
    const auto message =
        JsonSerializer::Decode<AttributionMessage>(request.body, JsonSerializer::Strict);
    if (!message || message->name.empty()) return {400, "This isn't an event"};
    const auto found = message->properties.find("analytics_user_id");
    const std::string device = found == message->properties.end() ? "" : found->second;
    if (!IsKnownPurchase(*message, device, data))
        data.Execute(
            "INSERT INTO attribution VALUES (?, ?, 1, ?) "
            "ON CONFLICT DO UPDATE SET count = count + 1",
            device, message->name, DateHelper::UnixNow());
    return {200, message->name == "purchase" ? ConversionValueOf(device, data) : ""};
}

// Only counts a player's first click, because that one has brought them to the game.
ServiceAnswer RecordClick(const ServiceRequest& request, Database& data) {
    const std::string campaign = request.Field("pcid"), device = request.Field("andi");
    if (!device.empty())
        data.Execute("INSERT OR IGNORE INTO clicks VALUES (?, ?)", device,
                     campaign.empty() ? request.Field("pscn") : campaign);
    return {200, "The harbour is this way."};
}

std::string ListRecordedEvents(Database& data) {
    std::string lines;
    for (const Row& row :
         data.Query("SELECT event, sum(count) FROM attribution GROUP BY event ORDER BY event"))
        lines += Format("{0}{1} {2}", lines.empty() ? "" : "\n", row[0].Text(), row[1].AsText());
    return lines;
}

void ShowAttribution(Page& page, Database& data) {
    page.Title("Where players come from");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : data.Query(
             "SELECT coalesce(campaign, 'by themselves'), event, sum(count) FROM attribution "
             "LEFT JOIN clicks ON clicks.device = attribution.device GROUP BY 1, 2 "
             "ORDER BY 1, 2"))
        rows.push_back({row[0].Text(), row[1].Text(), row[2].AsText()});
    if (rows.empty()) return page.Text("No events yet.");
    page.Table({"campaign", "event", "times"}, rows);
}
}  // namespace

void AddAttribution(Subject& subject) {
    subject.CreateTable("attribution",
                        "device TEXT, event TEXT, count INT, since INT DEFAULT 0, "
                        "PRIMARY KEY (device, event)");
    subject.CreateTable("purchases_heard",
                        "event TEXT, id TEXT, device TEXT, PRIMARY KEY (event, id)");
    subject.CreateTable("clicks", "device TEXT PRIMARY KEY, campaign TEXT");
    // Purchases are kept, because ConversionValueOf needs them.
    subject.OnServiceStart([](Database& data) {
        data.Execute("DELETE FROM attribution WHERE since < ? AND event <> 'purchase'",
                     Subject::StartOfKeptNotes());
    });
    subject.Post("/attribution/event", [configuration = fileRoots.configuration](
                                           const ServiceRequest& request, Database& data) {
        return RecordEvent(request, configuration, data);
    });
    subject.Get("/attribution/click", RecordClick);
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        for (const Subject::DeletedAccount::Device& device : leaver.devices) {
            data.Execute("DELETE FROM attribution WHERE device = ?", device.uid);
            data.Execute("DELETE FROM purchases_heard WHERE device = ?", device.uid);
            data.Execute("DELETE FROM clicks WHERE device = ?", device.uid);
        }
    });
    subject.Get("/attribution/impression",
                [](const ServiceRequest&, Database&) { return ServiceAnswer{200, ""}; });
    subject.GetForOwner("/attribution/heard", [](const ServiceRequest&, Database& data) {
        return ServiceAnswer{200, ListRecordedEvents(data)};
    });
    subject.ShowOnPage(ShowAttribution);
}
