#include "content/packer/formula.h"

#include <charconv>
#include <cmath>

#include "base/text.h"

namespace {

class Calculator {
public:
    Calculator(const Word& word, const FormulaScope& scope) : m_word(word), m_scope(scope), m_rest(word.text) {}

    std::string ReadAll() {
        std::string text;
        while (!m_rest.empty()) {
            if (!m_rest.starts_with('(')) {
                text += m_rest.front();
                m_rest.remove_prefix(1);
            } else if (m_rest.find('|') < m_rest.find(')')) {
                text += ReadChoice();
            } else {
                text += ReadFormula();
            }
        }
        return text;
    }

private:
    bool Take(char sign) {
        if (!m_rest.starts_with(sign)) return false;
        m_rest.remove_prefix(1);
        return true;
    }

    std::string_view ReadChoice() {
        const size_t end = m_rest.find(')');
        if (end == m_rest.npos) m_word.Fail("lacks a closing parenthesis");
        const std::vector<std::string_view> choices = Text::Split(m_rest.substr(1, end - 1), '|');
        if (m_scope.turn >= choices.size()) m_word.Fail("has fewer choices than there are repeats");
        m_rest.remove_prefix(end + 1);
        return choices[m_scope.turn];
    }

    std::string ReadFormula() {
        m_is_length = false;
        const double value = ReadFactor();
        // Adding zero takes the sign off a negative one.
        return Text::Format((m_is_length ? std::round(value) : value) + 0.0, "0.###");
    }

    double ReadSum() {
        for (double sum = ReadProduct();;) {
            if (Take('+')) {
                sum += ReadProduct();
            } else if (Take('-')) {
                sum -= ReadProduct();
            } else {
                return sum;
            }
        }
    }

    double ReadProduct() {
        for (double product = ReadFactor();;) {
            if (Take('*')) {
                product *= ReadFactor();
            } else if (Take('/')) {
                product /= ReadFactor();
            } else if (Take('%')) {
                product = std::fmod(product, ReadFactor());
            } else {
                return product;
            }
        }
    }

    double ReadFactor() {
        if (Take('-')) return -ReadFactor();
        if (Take('(')) {
            const double sum = ReadSum();
            if (!Take(')') || !std::isfinite(sum)) Fail();
            return sum;
        }
        for (const auto& [letter, value] : m_scope.letters) {
            if (!Take(letter)) continue;
            m_is_length |= letter != 'i';
            return value;
        }
        double number = 0;
        const auto [end, error] = std::from_chars(m_rest.begin(), m_rest.end(), number);
        if (error != std::errc()) Fail();
        m_rest.remove_prefix(end - m_rest.begin());
        return number;
    }

    [[noreturn]] void Fail() const { m_word.Fail("has a formula that can't be worked out; (w/2-48) is one"); }

    const Word& m_word;
    const FormulaScope& m_scope;
    std::string_view m_rest;
    bool m_is_length = false;
};

}  // namespace

std::string WorkOut(const Word& word, const FormulaScope& scope) {
    return Calculator(word, scope).ReadAll();
}
