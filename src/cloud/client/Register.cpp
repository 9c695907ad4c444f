#include "KorvaneGwsCoreSystem.h"
#include "KorvaneRequest.h"
#include "boot/di/Container.h"

void RegisterCloudClient(Container& c) {
    c.AddClass<WebRequestFactory>("WebRequestFactory").As<IWebRequestFactory>();

    constexpr auto core = "KorvaneGwsCoreSystemBuilder";
    using Core = KorvaneGwsCoreSystem;
    c.Add<Core, IInstallTime, ISystemInfo, IBuildProperties, IInstallId, IConstantsProvider,
          IWebRequestFactory>(core);
    c.Gives(core, &Core::changedCloudUrl);
    c.Gives(core, &Core::serverInformation).As<IServerInformation>();
    c.Gives(core, &Core::authenticationProviderRepository).As<IAuthenticationProviderRepository>();
    c.Gives(core, &Core::requestBuilder).As<IContextDecorator, IRequestMetaDataDecoratorRegistry>();
    c.Gives(core, &Core::cloudResponseEvents).As<ICloudResponseEvents>();
    c.Gives(core, &Core::cloudRequestRunner)
        .As<ICloudRequestRunner, IDeviceRegistratorPropertyInjector>();
    c.Gives(core, &Core::targetingParametersHandler).As<ITargetingParametersHandler>();
    c.AddClass<RequestFactory, ICloudRequestRunner>("KorvaneGwsApiSystemBuilder")
        .As<IRequestFactory>();
    c.AddClass<CloudUrlDrawer, Commands, PersistableCloudUrlCache>("CloudUrlDrawer");

    c.AddClass<KorvaneRequest, IWebRequestFactory>("KorvaneRequestSystemBuilder")
        .As<IKorvaneRequest, IRequestEvents>();
}
