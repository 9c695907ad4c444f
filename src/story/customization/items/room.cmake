game_module(LINKS boot/di cloud/sync economy/grants engine/node foundation/events foundation/fibers foundation/flows
                  foundation/records persistence/settings story/customization story/customization/choosing
                  story/customization/core story/customization/outfits)
