/*
 * Builds a comparison from ICU's collation rules for the language loaded at the time of the call;
 * a later load doesn't change it.
 */
#include "base/name_order.h"

#include <memory>

#include <unicode/coll.h>

#include "base/locale_ruler.h"

std::function<bool(std::string_view, std::string_view)> NameOrder() {
    const icu::Locale language(Kiln::LocaleRuler::Shared().LanguageCode());
    UErrorCode error = U_ZERO_ERROR;
    // Shared, because std::function needs a callable that can be copied.
    const std::shared_ptr<icu::Collator> rules(icu::Collator::createInstance(language, error));
    return [rules](std::string_view a, std::string_view b) {
        UErrorCode error = U_ZERO_ERROR;
        return rules->compareUTF8(a, b, error) == UCOL_LESS;
    };
}
