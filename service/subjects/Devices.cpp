// Registers installations of the game, and what they report about their machines.
#include "cloud/requests/DeviceRecords.h"
#include "cloud/requests/Endpoints.h"
#include "engine/host/facts.h"
#include "service/Page.h"
#include "service/Subject.h"

namespace {
Reply<CreateOrUpdateDeviceResult> UpdateDevice(const Caller& caller,
                                               const CreateOrUpdateDeviceParameters& asked,
                                               const std::string& country) {
    if (!asked.Device) return Refusal{ReturnCode::InvalidOrMissingDataInBody, "No device"};
    const LocalDeviceInfoDTO& device = *asked.Device;
    caller.data.Execute("INSERT OR REPLACE INTO descriptions VALUES (?, ?, ?, ?, ?, ?)",
                        caller.device, device.Type.value_or(""), device.Store.value_or(""),
                        device.SystemLanguage.value_or(""), device.PushEnabled,
                        device.GameThriveId.value_or(""));
    const Row known =
        caller.data.Query("SELECT install FROM devices WHERE id = ?", caller.device).at(0);
    return CreateOrUpdateDeviceResult{CloudDeviceDTO{.Id = caller.device,
                                                     .InstallId = known[0].Text(),
                                                     .PlayerId = device.GameThriveId.value_or(""),
                                                     .PushEnabled = device.PushEnabled,
                                                     .CountryCode = country}};
}

void ShowDevices(Page& page, Database& data) {
    page.Title("Registered devices");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : data.Query("SELECT install, type, language, first, seen FROM devices "
                                     "LEFT JOIN descriptions USING (id) ORDER BY seen DESC"))
        rows.push_back({row[0].Text().substr(0, 8), row[1].Text(), row[2].Text(),
                        Ago(row[3].Integer()), Ago(row[4].Integer())});
    if (rows.empty())
        page.Text("None yet. The game registers its device a moment after its first screen.");
    else
        page.Table({"device", "kind", "language", "since", "last seen"}, rows);
}
}  // namespace

void AddDevices(Subject& subject) {
    subject.CreateTable(
        "descriptions",
        "id TEXT PRIMARY KEY, type TEXT, store TEXT, language TEXT, push INT, player TEXT");
    // All devices that can reach this service are in the same country.
    subject.AddEndpoint(Endpoints::CreateOrUpdateDevice,
                        [country = hostFacts.country](const auto& caller, const auto& asked) {
                            return UpdateDevice(caller, asked, country);
                        });
    subject.ShowOnPage(ShowDevices);
}
