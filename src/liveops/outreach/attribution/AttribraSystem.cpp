#include "AttribraSystem.h"

#include "ServedAttribution.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/constants/IConstantsProvider.h"
#include "engine/web/game_service.h"
#include "engine/web/web_request_factory.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "persistence/device/ISystemInfo.h"

void SKAdNetworkConversionValueUpdatedEvent::Members(MemberList& m) {
    m("ConversionValue", ConversionValue);
    m("Provider", Provider);
    BasicEvent::Members(m);
}

void AddAttributionEvents(EventClasses& events) {
    events.Add<SKAdNetworkConversionValueUpdatedEvent>();
}

// StoreAnalytics.cpp sends "in_app_purchase". Under another name, the measurement service wouldn't
// count a purchase in what the player is worth.
void AttribraExternalAnalyticsListener::Track(std::string_view eventName,
                                              const ExternalValue& value) {
    const auto* const purchase = std::get_if<InAppPurchaseDTO>(&value.value);
    const auto* const revenue = std::get_if<AdRevenueDTO>(&value.value);
    if (eventName == "in_app_purchase" && purchase)
        sdk_.Purchase(*purchase);
    else if (eventName == "ad_revenue" && revenue)
        sdk_.AdRevenue(*revenue);
    else if (!eventName.empty())
        sdk_.Event(std::string(eventName), value);
}

// The library needs all its settings before Initialize is called.
AttribraSystem::AttribraSystem(IExternalAnalytics& externalAnalytics, IAnalytics& analytics,
                               const ISystemInfo& systemInfo,
                               IMobileMeasurementPartnerRegistry& registry, IAttribraSdk& sdk,
                               const IConstantsProvider& constants)
    : listener(sdk), partner(systemInfo), conversionValueUpdated([&analytics](int value) {
          SKAdNetworkConversionValueUpdatedEvent event;
          event.ConversionValue = value;
          event.Provider = "Attribra";
          analytics.LogEvent(event);
      }) {
    sdk.SetConversionValueUpdatedHandler(conversionValueUpdated);
    sdk.SetCredentials(constants.FindConstantValue("ATTRIBRA_API_KEY").value_or(""),
                       constants.FindConstantValue("ATTRIBRA_API_SECRET").value_or(""));
    sdk.SetGlobalProperty("analytics_user_id", systemInfo.GetDeviceId());
    sdk.Initialize();
    externalAnalytics.RegisterListener(listener);
    registry.Register(partner);
}

// ---------------------------------------------------------------- commands
Routine AttributionCommands::Print(Commands* commands, const ServedAttribution* sdk,
                                   IWebRequestFactory* web) {
    while (sdk->IsSendingEvents()) co_yield NextStep;
    const auto request = web->CreateRequest({.url = "service:/attribution/heard"});
    while (!request->IsDone()) co_yield NextStep;
    const WebAnswer& answer = request->Answer();
    if (!answer.IsSuccess())
        co_return commands->Fail("The service didn't return the list of events: " + answer.error);
    if (!answer.body.empty()) PrintLine(answer.body);
}

AttributionCommands::AttributionCommands(Commands& commands, AttribraSystem& system,
                                         const ISystemInfo& systemInfo, ServedAttribution& sdk,
                                         IWebRequestFactory& web) {
    commands.Add("Attribution.Print",
                 "Lists the events that the measurement service has received, and how often",
                 [&commands, &sdk, &web] { return Print(&commands, &sdk, &web); });
    commands.Add("Attribra.Link", "Prints the link that counts clicks on ads for this game",
                 {{"token"}, {"campaign"}},
                 [&commands, &system](std::string token, std::optional<std::string> campaign) {
                     AdvertisingInfo info{"Command"};
                     if (campaign) info.Campaign = CampaignInfo{*campaign, "", ""};
                     const auto link =
                         system.partner.GetClickTrackingUrl("harbour-tailor", token, info);
                     link ? PrintLine(gameService.Complete(*link))
                          : commands.Fail("The token must look like \"APP/LINK\"");
                 });
    commands.Add("Attribra.GetIDFA", "Gets the IDFA",
                 [&systemInfo] { PrintLine("idfa=" + systemInfo.GetAdvertisingId()); });
    const auto track = [&](const char* name, const char* description, const char* event,
                           ExternalValue value) {
        commands.Add(name, description,
                     [&system, event, value] { system.listener.Track(event, value); });
    };
    track("Attribra.TrackEventWithNoValue", "Track Event With No Value", "test_event_no_value", {});
    track("Attribra.TrackEventWithStringValue", "Track Event With String Value",
          "test_event_with_string_value", {"string-value"});
    track("Attribra.TrackEventWithIntValue", "Track Event With Int Value",
          "test_event_with_int_value", {777});
    commands.Add("Attribra.SendConversionValueUpdatedEvent", "Send Conversion Value Updated Event",
                 [&system] { system.conversionValueUpdated(10); });
}
