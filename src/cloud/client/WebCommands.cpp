#include "WebCommands.h"

#include "KorvaneRequest.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

static void TellOfFetched(Commands& commands, const IWebRequest* request) {
    if (!request) return commands.Fail("Nothing came in time");
    const WebAnswer& answer = request->Answer();
    if (answer.status == 0) return commands.Fail(answer.error);
    if (!answer.IsSuccess()) return commands.Fail(Format("The server answered {0}", answer.status));
    PrintLine(Format("{0} bytes", answer.body.size()));
}

WebCommands::WebCommands(Commands& commands, IKorvaneRequest& requests) {
    commands.Add("Web.Get", "Fetches what lies at an address, and tells how many bytes came",
                 {{"address"}}, [&](std::string address) {
                     return requests.Run({.url = std::move(address)},
                                         [&commands](const IWebRequest* request) {
                                             TellOfFetched(commands, request);
                                         });
                 });
}
