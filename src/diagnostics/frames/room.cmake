game_module(LINKS boot/configuration boot/di boot/lifecycle engine/host engine/input engine/node engine/panels
                  foundation/console foundation/events foundation/fibers foundation/log foundation/text foundation/time)
