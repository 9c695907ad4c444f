game_module(LINKS boot/di boot/lifecycle engine/draw engine/models engine/node foundation/console foundation/events foundation/fibers
                  foundation/files foundation/records foundation/text story/customizables story/customization/core
            TESTS story/backstage story/characters/animation story/characters/animation/reactions story/characters/animation/ropes
                  story/characters/loading story/customizables/accessories
                  story/customizables/fabrics story/customizables/people story/locations/core)
