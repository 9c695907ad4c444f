game_module(LINKS analytics/events analytics/upload boot/configuration boot/constants boot/di boot/lifecycle engine/host
                  engine/panels foundation/console foundation/flows foundation/random persistence/device
                  persistence/store)
