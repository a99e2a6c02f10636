// The texts that the player sees.
#pragma once

#include <string>

#include "base/locale_ruler.h"
#include "core/single_ton.h"

// Fills the text table from its two assets and answers from it. The built-in texts are there from the boot on; all
// others come with the patch. A load only adds and replaces, so what a language lacks keeps its earlier wording.
class LocaleMgr : public Kiln::SingleTon<LocaleMgr> {
public:
    COMPONENT(LocaleMgr, SingleTon);

    using LocaleSheet = ::LocaleSheet;

    // The language of the last load that succeeded.
    Kiln::LANG language() const { return Kiln::LocaleRuler::Shared().language(); }

    // Loads the patched texts, or the built-in ones. A failure is logged, changes nothing and gives false.
    bool Load(Kiln::LANG language);
    bool LoadImported(Kiln::LANG language);
};
