#include "KorvaneGwsCoreSystem.h"
#include "KorvaneRequest.h"
#include "boot/di/Container.h"

void RegisterCloudClient(Container& c) {
    c.AddClass<WebRequestFactory>("WebRequestFactory").As<IWebRequestFactory>();

    constexpr auto core = "KorvaneGwsCoreSystemBuilder";
    using Core = KorvaneGwsCoreSystem;
    c.Add<Core, IInstallTime, ISystemInfo, IBuildProperties, IInstallId, IConstantsProvider,
          IWebRequestFactory>(core);
    c.Provides(core, &Core::changedCloudUrl);
    c.Provides(core, &Core::serverInformation).As<IServerInformation>();
    c.Provides(core, &Core::authenticationProviderRepository)
        .As<IAuthenticationProviderRepository>();
    c.Provides(core, &Core::requestBuilder)
        .As<IContextDecorator, IRequestMetaDataDecoratorRegistry>();
    c.Provides(core, &Core::cloudResponseEvents).As<ICloudResponseEvents>();
    c.Provides(core, &Core::cloudRequestRunner)
        .As<ICloudRequestRunner, IDeviceRegistratorPropertyInjector>();
    c.Provides(core, &Core::targetingParametersHandler).As<ITargetingParametersHandler>();
    c.AddClass<RequestFactory, ICloudRequestRunner>("KorvaneGwsApiSystemBuilder")
        .As<IRequestFactory>();
    c.AddClass<CloudUrlDrawer, Commands, PersistableCloudUrlCache>("CloudUrlDrawer");

    c.AddClass<KorvaneRequest, IWebRequestFactory>("KorvaneRequestSystemBuilder")
        .As<IKorvaneRequest, IRequestEvents>();
}
