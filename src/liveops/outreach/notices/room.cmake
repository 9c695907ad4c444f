game_module(LINKS boot/configuration boot/di boot/lifecycle boot/loading economy/lives engine/files engine/host engine/notices foundation/console foundation/time
                  liveops/features liveops/outreach mainflow/settings persistence/device persistence/store
            TESTS cloud/client)
